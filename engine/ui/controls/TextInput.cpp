#include "engine/ui/controls/TextInput.h"
#include "common/conversions/Utf8.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/render/text/Fonts.h"
#include <SDL2/SDL_keyboard.h>

namespace Engine {

/// The first `count` UTF-8 characters.
static std::string Truncate(const std::string& text, int count) {
    std::size_t end = 0;
    for (; count > 0 && end < text.size(); --count) end += Fonts::CharacterAt(text, end).length;
    return text.substr(0, end);
}

void TextInput::SetSilently(std::string text) {
    std::erase_if(text, [](char byte) { return byte >= 0 && byte < ' '; }); // control characters
    _text = maxLength > 0 ? Truncate(text, maxLength) : std::move(text);
}

void TextInput::Set(const std::string& text) {
    const auto before = _text;
    SetSilently(text);
    if (_text != before) Changed(_text);
}

void TextInput::OnPointer(PointerEventType, const PointerEvent&) { StartEditing(); }

void TextInput::StartEditing() {
    _editing = true;
    SDL_StartTextInput();
}

void TextInput::EndEditing() {
    if (std::exchange(_editing, false)) SDL_StopTextInput();
}

void TextInput::Updated() {
    auto& input = Input::Get();
    if (_editing) {
        auto text = _text + input.typedText;
        for (int i = std::ranges::count(input.keys, Key::Backspace); i > 0; --i)
            text = Truncate(text, CountCharacters(text) - 1);
        Set(text);
        const bool tappedOutside = std::ranges::any_of(input.touches, [&](const auto& touch) {
            const Ref<SceneObject> hit = touch.phase == Touch::Phase::Began ? HitTest(touch.position).object : object();
            return !hit || !hit->IsInSubtreeOf(object());
        });
        if (tappedOutside || input.Pressed(Key::Enter) || input.Pressed(Key::Escape)) EndEditing();
    }
    if (_editing) input.ReportEditing();
    const bool caret = _editing && std::fmod(World::Get().realTime, 1) < 0.5;
    if (label) label->text = caret ? _text + "|" : _text;
    if (placeholder) placeholder->SetActive(_text.empty() && !_editing);
}

} // namespace Engine
