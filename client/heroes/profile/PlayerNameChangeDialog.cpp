#include "client/heroes/profile/PlayerNameChangeDialog.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "common/tasks/ScopedFlag.h"

namespace Korvane::Client {

void PlayerNameChangeDialog::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_Whoosh");
    RegisterCloseButton(*_cancelButton);
    _confirmButton->interactable = false;
    Listen(_confirmButton->Clicked, [this] { OnConfirmButtonClicked(); });
    Listen(_inputField->Changed, [this](const std::string& name) { _confirmButton->interactable = !name.empty(); });
}

Task<> PlayerNameChangeDialog::OnConfirmButtonClicked() {
    if (_isBusy) co_return;
    const ScopedFlag busy(_isBusy);
    if (co_await _playerProfileService->SelectName(_inputField->text())) {
        co_await _playerProfileService->UpdatePlayerProfileAsync();
        Close();
    } else {
        Close();
        uiService().CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "That name is not allowed!"});
    }
}

} // namespace Korvane::Client
