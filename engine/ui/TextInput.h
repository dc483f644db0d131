#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// One line that the player types. A tap begins it; Enter or a tap elsewhere ends it.
class TextInput : public PointerHandler {
public:
    Ref<Label> label;      // shows the text
    Ref<SceneObject> hint; // seen as long as there is none
    int limit = 0;         // characters, or 0
    Event<const std::string&> Changed;

    const std::string& text() const { return _text; }
    /// Tells who listens, if that changes anything.
    void Set(const std::string& text);
    void SetSilently(std::string text);

    bool Takes(PointerKind kind) const override { return kind == PointerKind::Click; }
    void On(PointerKind kind, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(TextInput, (PointerHandler), (label, hint, limit), (), (_text))

protected:
    void Updated() override;
    void Disabled() override { Leave(); }

private:
    void Leave();
    std::string _text;
    bool _typing = false;
};

} // namespace Engine
