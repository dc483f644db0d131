#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/Canvas.h"
#include <algorithm>
#include <utility>

namespace Engine {

void Dropdown::SetSilently(int value) { _value = std::clamp(value, 0, std::max(int(options.size()) - 1, 0)); }

void Dropdown::Set(int value) {
    const int previous = _value;
    SetSilently(value);
    if (_value != previous) Changed(_value);
}

void Dropdown::Click() {
    if (!_list && !options.empty()) {
        _list = Copy(*_listTemplate);
        _list->object().MakePersistent(); // out of the scene, whose root may be a canvas itself
        _list->Initialize(*this);
    }
    Button::Click();
}

void Dropdown::Close() {
    if (const auto list = std::exchange(_list, {})) list->object().Destroy();
}

void Dropdown::LateUpdated() {
    SetSilently(_value); // the options may have changed
    if (caption) caption->text = options.empty() ? "" : options[_value];
}

void Dropdown::Disabled() {
    Button::Disabled();
    Close();
}

// ---- the list

void DropdownList::Initialize(Dropdown& dropdown) {
    _dropdown = dropdown;
    Listen(_blocker->Clicked, [this](const PointerEvent&) { _dropdown->Close(); });
    const int count = int(dropdown.options.size());
    for (int index = 0; index < count; ++index) {
        auto& item = Copy(*_item, _scrollView->content);
        item.object().GetInChildren<Label>()->text = dropdown.options[index];
        item.SetSilently(index == dropdown.value());
        Listen(item.Clicked, [this, index] {
            _dropdown->Close();
            _dropdown->Set(index);
        });
    }
    Place();
    UpdateLayout(object());
    _scrollView->SetPositionY(1 - float(dropdown.value()) / std::max(count - 1, 1));
}

void DropdownList::LateUpdated() {
    if (_dropdown) Place();
}

void DropdownList::Place() {
    constexpr float Margin = 8; // to the dropdown and to the edges of the screen
    object().Get<Canvas>()->FitToScreen();
    const Rect pixels = ScreenRectOf(_dropdown->object());
    const vec2 screenMin = object().rect().min + Margin, screenMax = object().rect().max() - Margin;
    const vec2 low = ScreenToLocal(pixels.min, object(), {}), high = ScreenToLocal(pixels.max(), object(), {});

    const float width = std::min(high.x - low.x, screenMax.x - screenMin.x);
    const float frame = _panel->rect().size.y - _scrollView->object().rect().size.y;
    const float wanted = std::min(_scrollView->content->Get<Layout>()->PreferredSize(width).y + frame, _maxHeight);
    const float below = low.y - Margin - screenMin.y, above = screenMax.y - high.y - Margin;
    const bool opensDown = below >= wanted || below >= above;
    _panel->size = {width, std::min(wanted, opensDown ? below : above)};
    const vec2 corner(low.x, opensDown ? low.y - Margin - _panel->size.y : high.y + Margin);
    const vec2 onScreen = glm::clamp(corner, screenMin, screenMax - _panel->size);
    _panel->SetLocalPosition(vec3(onScreen + _panel->pivot * _panel->size, 0));
}

} // namespace Engine
