#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Layout.h"
#include "engine/ui/controls/Slider.h"

namespace Engine {

/// Scrolls its content by dragging or with the mouse wheel. Add a `Mask` to clip the content.
class ScrollView : public PointerHandler, public SizeProvider {
public:
    Ref<SceneObject> content; // a direct child
    bool horizontal = false, vertical = true;
    bool elastic = true; // allows overscroll at the ends
    float alignX = 0;    // of content narrower than the view: 0 is left, 1 right
    float maxHeight = 0; // an object without a height is as high as its content, up to this
    Ref<ScrollBar> bar;  // with a `maxHeight`, it is hidden while all content fits

    /// Raised after the frame's layout whenever the position has changed, by input or by code.
    Event<vec2> Moved;
    /// Raised at the end of a drag, with the position to which the content would glide. It stops, and the subscriber
    /// decides where it comes to rest.
    Event<vec2> Released;

    /// The normalised scroll position: (0, 1) shows the upper left of the content.
    vec2 position() const;
    void SetPosition(vec2 position);
    float positionX() const { return position().x; }
    float positionY() const { return position().y; }
    void SetPositionX(float x) { SetPosition({x, position().y}); }
    void SetPositionY(float y) { SetPosition({position().x, y}); }

    vec2 PreferredSize(float width) const override;
    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;

    /// Called by the frame loop once all sizes are final.
    static void FinishLayoutAll();
    BOOST_DESCRIBE_CLASS(ScrollView, (PointerHandler), (content, horizontal, vertical, elastic, alignX, maxHeight, bar),
                         (), ())

protected:
    void Enabled() override;
    void Disabled() override;
    void Updated() override;

private:
    struct Metrics;
    Metrics Measure() const;
    void Move(vec2 delta);
    void FinishLayout();
    bool _dragging = false;
    vec2 _velocity{0};
    std::optional<vec2> _reportedPosition; // as last passed to `Moved`
};

} // namespace Engine
