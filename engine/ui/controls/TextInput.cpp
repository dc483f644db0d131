#include "engine/ui/controls/TextInput.h"
#include "common/conversions/Utf8.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/render/text/Fonts.h"
#include "engine/ui/Canvas.h"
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
    if (!std::exchange(_editing, false)) return;
    SDL_StopTextInput();
    Input::Get().composition.clear();
}

/// Tells an input method where the field is, so that its suggestions do not cover it.
void TextInput::PlaceSuggestions() {
    const auto camera = object().GetInParents<Canvas>()->RenderCamera();
    const auto corners = object().WorldCorners();
    const auto& screen = Screen::Get();
    const auto toWindow = [&](vec3 corner) {
        const vec2 pixel = vec2(camera ? camera->WorldToScreen(corner) : corner) + screen.origin();
        return vec2(pixel.x, screen.windowSize().y - pixel.y) / screen.density();
    };
    const vec2 upperLeft = toWindow(corners[1]), lowerRight = toWindow(corners[3]);
    const Rect place{upperLeft, lowerRight - upperLeft};
    if (std::exchange(_place, place) == place) return;
    const SDL_Rect pixels(place.min.x, place.min.y, place.size.x, place.size.y);
    SDL_SetTextInputRect(&pixels);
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
        if (tappedOutside || input.Pressed(Key::Enter) || input.Pressed(Key::Escape)) {
            Set(_text + input.composition);
            EndEditing();
        }
    }
    if (_editing) {
        input.ReportEditing();
        PlaceSuggestions();
    }
    const bool caret = _editing && std::fmod(World::Get().realTime, 1) < 0.5;
    const auto shown = _editing ? _text + input.composition : _text;
    if (label) label->text = caret ? shown + "|" : shown;
    if (placeholder) placeholder->SetActive(_text.empty() && !_editing);
}

} // namespace Engine
