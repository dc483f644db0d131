#pragma once
#include "client/foundation/screens/UiBase.h"

namespace Korvane::Client {

/// Slides over the battle while the room changes, and off to the left afterwards.
class WaveTransitionOverlay : public UiBase {
public:
    void Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) override;
    void Hide(std::optional<UiTransitionMode> transitionMode, Callback onDone) override;
    BOOST_DESCRIBE_CLASS(WaveTransitionOverlay, (UiBase), (), (), (_scrollTransform, _tweenSpeed))

private:
    void Created() override { _initialPosition = _scrollTransform->position; }
    void SlideTo(float x, Callback completed = {});

    Ref<SceneObject> _scrollTransform;
    float _tweenSpeed = 1; // the duration of a slide
    vec3 _initialPosition{0};
    bool _isCovering = false;
};

} // namespace Korvane::Client
