#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

void GenericDialog::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_Whoosh");
    const auto& buttons = State().ButtonsData;
    if (buttons.empty() || buttons.size() > _buttons.size())
        throw ArgumentException("A generic dialog must contain between 1 and 3 buttons");
    _text->text = State().HeaderText;
    for (std::size_t i = 0; i < _buttons.size(); ++i) {
        _buttons[i]->object().SetActive(i < buttons.size());
        if (i >= buttons.size()) continue;
        _buttonLabels[i]->text = buttons[i].Text;
        Listen(_buttons[i]->Clicked, buttons[i].OnButtonClickAction);
    }
    if (State().FirstIsDestructive)
        std::swap(_buttons[0]->object().Get<Image>()->sprite, _buttons[1]->object().Get<Image>()->sprite);
}

} // namespace Korvane::Client
