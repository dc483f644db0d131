#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

class PhotoStudioCharacterViewPresenter;

/// Times are seconds.
struct HeroTapConfiguration {
    bool AllowTapping = true;
    bool AllowMultiTapping = true;
    int MultiTapThreshold = 5;       // quick taps after the first that make a series
    float MultiTapWindow = 0.15f;    // between two taps of a series
    float ClickTimeThreshold = 0.1f; // the longest press that is a tap
    std::string TapAnimationTrigger = "IdleStand_TouchTrigger";
    std::string MultiTapAnimationTrigger = "ReviveTrigger";
    float MultiTapAnimationCooldown = 4; // without tap animations, after a series
    float TapAnimationCooldown = 1;      // and after a tap
};
BOOST_DESCRIBE_STRUCT(HeroTapConfiguration, (),
                      (AllowTapping, AllowMultiTapping, MultiTapThreshold, MultiTapWindow, ClickTimeThreshold,
                       TapAnimationTrigger, MultiTapAnimationTrigger, MultiTapAnimationCooldown, TapAnimationCooldown))

/// Turns a tap into a short animation of the presenter's hero, and a quick series of taps into a longer one.
class HeroTapTrigger {
public:
    HeroTapTrigger(const HeroTapConfiguration& config, Ref<PhotoStudioCharacterViewPresenter> presenter);

    void OnPointerDown(vec2 position);
    void OnPointerUp(vec2 position);

private:
    void HandleMultiClick(double now);
    void Trigger(const std::string& animation, double cooldownEnd);

    const HeroTapConfiguration& _config;
    const Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    const float _dragThreshold; // in squared pixels
    vec2 _pointerDownPosition{0};
    double _pointerDownTime = 0, _lastTap = 0, _nextAnimationTime = 0;
    int _multiClickCounter = 0;
};

} // namespace Korvane::Client
