#include "engine/ui/controls/TextInput.h"
#include "common/conversions/Utf8.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/render/text/Fonts.h"
#include "engine/ui/Canvas.h"
#include <SDL2/SDL_events.h>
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
    _composed = 0;
}

void TextInput::Set(const std::string& text) {
    const auto before = _text;
    SetSilently(text);
    if (_text != before) Changed(_text);
}

void TextInput::OnPointer(PointerEventType, const PointerEvent&) { StartEditing(); }

void TextInput::StartEditing() {
    Input::Get().ReportEditing();
    SDL_StartTextInput();
    if (std::exchange(_editing, true)) return;
    // Some input methods report only now how they have ended the last composition, which was kept or dropped long ago.
    for (SDL_PumpEvents(); SDL_HasEvents(SDL_TEXTEDITING, SDL_TEXTINPUT); SDL_PumpEvents())
        SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}

void TextInput::EndEditing() {
    if (!std::exchange(_editing, false)) return;
    SDL_StopTextInput();
    SetSilently(std::move(_text)); // keeps what was being composed
    _place.reset();
}

/// Tells an input method where the field is, so that its suggestions do not cover it.
void TextInput::PlaceSuggestions() {
    const auto& screen = Screen::Get();
    const Rect field = ScreenRectOf(object());
    const vec2 upperLeft = screen.origin() + vec2(field.min.x, field.max().y);
    const Rect place{vec2(upperLeft.x, screen.windowSize().y - upperLeft.y) / screen.density(),
                     field.size / screen.density()};
    if (std::exchange(_place, place) == place) return;
    const SDL_Rect area(place.min.x, place.min.y, place.size.x, place.size.y);
    SDL_SetTextInputRect(&area);
}

void TextInput::Edit() {
    auto& input = Input::Get();
    const auto before = _text;
    auto text = before.substr(0, before.size() - _composed) + input.typedText;
    for (int i = std::ranges::count(input.keys, Key::Backspace); i > 0; --i)
        text = Truncate(text, CountCharacters(text) - 1);
    SetSilently(text);
    _text += input.composition; // in full, for what it ends as may be shorter
    _composed = input.composition.size();
    if (_text != before) Changed(_text);

    const bool tappedOutside = std::ranges::any_of(input.touches, [&](const auto& touch) {
        const Ref<SceneObject> hit = touch.phase == Touch::Phase::Began ? HitTest(touch.position).object : object();
        return !hit || !hit->IsInSubtreeOf(object());
    });
    if (tappedOutside || input.Pressed(Key::Enter) || input.Pressed(Key::Escape)) return EndEditing();
    input.ReportEditing();
    PlaceSuggestions();
}

void TextInput::Updated() {
    if (_editing) Edit();
    const bool caret = _editing && std::fmod(World::Get().realTime, 1) < 0.5;
    if (label) label->text = caret ? _text + "|" : _text;
    if (placeholder) placeholder->SetActive(_text.empty() && !_editing);
}

} // namespace Engine
