#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

struct GenericDialogButtonData {
    std::string Text;
    Callback OnButtonClickAction; // none: nothing happens
};

struct GenericDialogUiState : UiState {
    std::string HeaderText;
    std::vector<GenericDialogButtonData> ButtonsData; // one to three
    bool FirstIsDestructive = false;                  // the first button is red then, and the second green
};

/// A dialog with one to three buttons. It stays open until a button's action closes it:
///
///     auto& question = _uiService->CreateAndShow(UiId::GenericDialog, GenericDialogUiState{…});
///
/// To simply await a button, use a `GenericDialogHandlerBase`.
class GenericDialog : public UiBaseOf<GenericDialogUiState> {
public:
    BOOST_DESCRIBE_CLASS(GenericDialog, (UiBaseOf<GenericDialogUiState>), (), (), (_buttonLabels, _buttons, _text))

private:
    void InitializeInternal() override;
    std::vector<Ref<Label>> _buttonLabels;
    std::vector<Ref<Button>> _buttons;
    Ref<Label> _text;
};

} // namespace Korvane::Client
