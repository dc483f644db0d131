#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Slider.h"

namespace Engine {

/// Lets a finger move the content behind its object's rectangle, which a `Mask` cuts off.
class ScrollView : public PointerHandler {
public:
    Ref<SceneObject> content; // directly below it
    bool horizontal = false, vertical = true;
    bool springy = true; // gives way a little at the ends
    Ref<ScrollBar> bar;

    /// Raised after the frame's layout whenever the position is another one, whoever moved the content.
    Event<vec2> Moved;

    /// What part of the hidden content lies to the left and below: (0, 1) is the beginning of a text.
    vec2 position() const;
    void SetPosition(vec2 position);
    float positionX() const { return position().x; }
    float positionY() const { return position().y; }
    void SetPositionX(float x) { SetPosition({x, position().y}); }
    void SetPositionY(float y) { SetPosition({position().x, y}); }

    bool Takes(PointerKind kind) const override;
    void On(PointerKind kind, const PointerEvent& event) override;

    /// For the step of the frame that has just made all sizes final.
    static void SettleAll();
    BOOST_DESCRIBE_CLASS(ScrollView, (PointerHandler), (content, horizontal, vertical, springy, bar), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
    void Updated() override;

private:
    struct Place;
    Place Look() const;
    void Move(vec2 way);
    void Settle();
    bool _held = false;
    vec2 _speed{0};
    std::optional<vec2> _told; // the last position of which listeners know
};

} // namespace Engine
