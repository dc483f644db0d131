/*
 * Declares the name dialog, which holds a borrowed profile service, its controls and a flag for a
 * running request. Construct must come first, since confirming uses the service.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"

namespace Korvane::Client {
class IPlayerProfileService;

/// Lets the player choose a name.
class PlayerNameChangeDialog : public UiBase {
public:
    void Construct(IPlayerProfileService& playerProfileService) { _playerProfileService = &playerProfileService; }
    BOOST_DESCRIBE_CLASS(PlayerNameChangeDialog, (UiBase), (), (), (_cancelButton, _confirmButton, _inputField))

private:
    void InitializeInternal() override;
    Task<> OnConfirmButtonClicked();

    IPlayerProfileService* _playerProfileService = nullptr;
    Ref<Button> _cancelButton, _confirmButton;
    Ref<TextInput> _inputField;
    // Set while a confirmed name awaits its answer; further clicks are then ignored.
    bool _isBusy = false;
};

} // namespace Korvane::Client
