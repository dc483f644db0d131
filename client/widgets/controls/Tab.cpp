#include "client/widgets/controls/Tab.h"

namespace Korvane::Client {

void Tab::Started() {
    Listen(_toggle->Changed, [this](bool isOn) { OnToggleChanged(isOn); });
    UpdateLook();
}

void Tab::Set(int index, std::function<void(int)> callback) {
    _index = index;
    _callback = std::move(callback);
}

void Tab::SetDefault() {
    _toggle->Set(true);
    UpdateLook();
}

void Tab::OnToggleChanged(bool isOn) {
    UpdateLook();
    if (isOn && _callback && object().ActiveInScene()) _callback(_index);
}

void Tab::UpdateLook() {
    _target->sprite = _toggle->on() ? _selected : _regular;
    _text->color = _toggle->on() ? _selectedColor : _regularColor;
}

} // namespace Korvane::Client
