#include "engine/ui/TextInput.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/render/Fonts.h"
#include <SDL2/SDL_keyboard.h>

namespace Engine {

/// The first so many characters, whole ones.
static std::string First(const std::string& text, int count) {
    std::size_t end = 0;
    for (; count > 0 && end < text.size(); --count) end += Fonts::CharacterAt(text, end).length;
    return text.substr(0, end);
}

static int Length(const std::string& text) {
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

void TextInput::SetSilently(std::string text) {
    std::erase_if(text, [](char byte) { return byte >= 0 && byte < ' '; }); // it has one line
    _text = limit > 0 ? First(text, limit) : std::move(text);
}

void TextInput::Set(const std::string& text) {
    const auto before = _text;
    SetSilently(text);
    if (_text != before) Changed(_text);
}

void TextInput::On(PointerKind, const PointerEvent&) {
    _typing = true;
    SDL_StartTextInput();
}

void TextInput::Leave() {
    if (std::exchange(_typing, false)) SDL_StopTextInput();
}

void TextInput::Updated() {
    const auto& input = Input::Get();
    if (_typing) {
        auto text = _text + input.typed;
        for (int i = std::ranges::count(input.keys, Key::Backspace); i > 0; --i) text = First(text, Length(text) - 1);
        Set(text);
        const bool elsewhere = std::ranges::any_of(input.touches, [&](const auto& touch) {
            const Ref<SceneObject> under = touch.phase == Touch::Phase::Began ? Under(touch.position).object : object();
            return !under || !under->IsBelow(object());
        });
        if (elsewhere || input.Pressed(Key::Enter) || input.Pressed(Key::Escape)) Leave();
    }
    const bool caret = _typing && std::fmod(World::Get().realTime, 1) < 0.5;
    if (label) label->text = caret ? _text + "|" : _text;
    if (hint) hint->SetActive(_text.empty() && !_typing);
}

} // namespace Engine
