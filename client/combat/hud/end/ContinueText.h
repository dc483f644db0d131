#pragma once
#include "engine/animation/tween/Tween.h"
#include "engine/scene/SceneObject.h"

/// What the victory and the defeat screen share.
namespace Korvane::Client {

constexpr double ContinueButtonEnableDelay = 2;

inline void PulseContinueText(Engine::SceneObject& text) {
    using namespace Engine;
    Tween::To(text, &Transform::scale, vec3(1.1f), 0.5,
              {.ease = Ease::InOutSine, .loops = TweenOptions::Endless, .pingPong = true});
}

} // namespace Korvane::Client
