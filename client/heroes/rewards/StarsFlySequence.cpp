#include "client/heroes/rewards/StarsFlySequence.h"
#include "engine/animation/tween/Tween.h"
#include "engine/math/VisualRandom.h"

namespace Korvane::Client {

void StarsFlySequence::PlayStarSequence(int index, int numberOfStars) {
    _numberOfStars = numberOfStars;
    auto& star = Copy(*_starPrefab, object());
    star.SetActive(index == 0);
    const auto scaleTo = [&star, scale = star.scale](float factor) {
        return Interpolator::To(star, &Transform::scale, scale * factor);
    };
    const auto moveTo = [&star](vec3 point) { return Interpolator::To(star, &Transform::position, point); };
    const vec3 burstPoint = GetPointWithinRadius(index, star.position, _starSpreadRadiusMin, _starSpreadRadiusMax);
    const float burstScale = VisualRandom::Between(_starScaleMinFactor, 1.f);
    const double flightDuration = 0.05 * (index + 1);

    Sequence()
        .Then(scaleTo(0), 0)
        .Then(scaleTo(_starScaleMaxFactor), _scaleFirstStarDuration)
        .Wait(1)
        .Then(scaleTo(0.3f), _starShrinkBeforeExplosionDuration)
        .Then({star, [&star] { star.SetActive(true); }})
        .Then(moveTo(burstPoint), _starMoveToExplosionPosDuration)
        .With(scaleTo(burstScale), _starMoveToExplosionPosDuration)
        .Wait(_starIntervalBeforeMoveToBPButton)
        .Then(moveTo(_starDestination), flightDuration, {.ease = Ease::InOutExpo})
        .With(scaleTo(0), 0.8 * flightDuration, {.ease = Ease::InExpo})
        .Wait(flightDuration)
        .Then(scaleTo(0), 0)
        .Play({}, Ease::OutExpo);
}

vec3 StarsFlySequence::GetPointWithinCircle(int index, vec3 center, float radius) const {
    const int degreesPerStar = _numberOfStars == 0 ? 0 : 360 / _numberOfStars;
    const float angle = glm::radians(float(degreesPerStar * index));
    return {center.x + std::sin(angle) * radius, center.y + std::cos(angle) * radius, 0};
}

vec3 StarsFlySequence::GetPointWithinRadius(int index, vec3 center, float minRadius, float maxRadius) const {
    return GetPointWithinCircle(index, center, VisualRandom::Between(minRadius, maxRadius));
}

} // namespace Korvane::Client
