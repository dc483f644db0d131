#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// A single-line text field. A tap starts editing; Enter, Escape or a tap elsewhere ends it.
class TextInput : public PointerHandler {
public:
    Ref<Label> label;             // shows the text
    Ref<SceneObject> placeholder; // shown while the text is empty
    int maxLength = 0;            // in characters; 0: unlimited
    Event<const std::string&> Changed;

    /// Includes what an input method is still composing.
    const std::string& text() const { return _text; }
    /// Raises `Changed` if the text changes.
    void Set(const std::string& text);
    void SetSilently(std::string text);
    /// As a tap does.
    void StartEditing();

    bool Handles(PointerEventType type) const override { return type == PointerEventType::Click; }
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(TextInput, (PointerHandler), (label, placeholder, maxLength), (), (_text))

protected:
    void Updated() override;
    void Disabled() override { EndEditing(); }

private:
    void Edit();
    void EndEditing();
    void PlaceSuggestions();
    std::string _text;
    std::size_t _composed = 0;  // the bytes at the text's end that an input method may still change
    std::optional<Rect> _place; // in the window, as the input method knows it
    bool _editing = false;
};

} // namespace Engine
