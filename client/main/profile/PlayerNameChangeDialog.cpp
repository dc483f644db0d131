/*
 * Takes a typed name, sends it to the profile service and closes the dialog when the answer comes,
 * with a message if the name was refused. The confirm button follows the text, and a busy flag
 * spans the request.
 */
#include "client/main/profile/PlayerNameChangeDialog.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/tasks/ScopedFlag.h"

namespace Korvane::Client {

void PlayerNameChangeDialog::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_Whoosh");
    RegisterCloseButton(*_cancelButton);
    // The button stays off until an edit leaves some text in the field.
    _confirmButton->interactable = false;
    Listen(_confirmButton->Clicked, [this] { OnConfirmButtonClicked(); });
    Listen(_inputField->Changed, [this](const std::string& name) { _confirmButton->interactable = !name.empty(); });
    _inputField->StartEditing();
}

/// Returns whether the name was accepted. It goes on if the dialog is closed meanwhile.
// NOLINTNEXTLINE(*-reference-coroutine-parameters): services live as long as the app
static Task<bool> ChangeName(IPlayerProfileService& profile, std::string name) {
    const bool accepted = co_await profile.SelectName(std::move(name));
    // The profile is read again before success is reported; a refused name skips this.
    if (accepted) co_await profile.UpdatePlayerProfileAsync();
    co_return accepted;
}

Task<> PlayerNameChangeDialog::OnConfirmButtonClicked() {
    // The button is not disabled during the request, so a second click ends here instead of
    // sending a name again.
    if (_isBusy) co_return;
    const ScopedFlag busy(_isBusy);
    const bool accepted = co_await ChangeName(*_playerProfileService, _inputField->text());
    // A refusal closes the dialog too, so the player has to open it again to try another name.
    Close();
    if (!accepted)
        uiService().CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "That name is not allowed!"});
}

} // namespace Korvane::Client
