#pragma once
#include "engine/math/Curve.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

namespace Korvane::Client::UISystem {
using namespace Engine;

/// A widget that is interpolated by an object's position on the screen.
class TweenElement : public Component {
public:
    virtual void Refresh(float percentage) = 0;
    BOOST_DESCRIBE_CLASS(TweenElement, (Component), (), (), ())
};

/// Interpolates a button's size and position between a target's and its own. What both have in common is left alone.
class TweenButton : public TweenElement {
public:
    void Refresh(float percentage) override;
    BOOST_DESCRIBE_CLASS(TweenButton, (TweenElement), (), (), (_original, _target, _animationCurve))

private:
    struct Context {
        vec2 Size{0}, Position{0};
        explicit Context(const SceneObject& rect) : Size(rect.rect().size), Position(rect.AnchoredPosition()) {}
    };
    void Created() override;
    Ref<Button> _original, _target;
    Curve _animationCurve;
    std::optional<Context> _originalContext, _targetContext;
};

/// Interpolates a label's font size between a target's and its own.
class TweenLabel : public TweenElement {
public:
    void Refresh(float percentage) override;
    BOOST_DESCRIBE_CLASS(TweenLabel, (TweenElement), (), (), (_original, _target, _animationCurve))

private:
    void Created() override;
    Ref<Label> _original, _target;
    Curve _animationCurve;
    float _originalSize = 0, _targetSize = 0;
};

/// While a list scrolls, passes its object's progress between two screen positions to the elements.
class ScrollViewTweenController : public Component {
    void Created() override;
    void Refresh();
    Ref<ScrollView> _scrollRect;
    float _leftPositionX = 0, _rightPositionX = 0; // in pixels
    std::vector<Ref<TweenElement>> _elements;
    std::optional<float> _previousPercentage;
    BOOST_DESCRIBE_CLASS(ScrollViewTweenController, (Component), (), (),
                         (_scrollRect, _leftPositionX, _rightPositionX, _elements))
};

} // namespace Korvane::Client::UISystem
