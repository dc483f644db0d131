/*
 * Animates a star in two stages. `PlayAnimation` puts it back at its resting place, darkened and
 * at scale zero, and pops it up. When that tween completes, an earned star goes on to
 * `PlaySuccess`, which punches it outwards and restores its colour. `Created` must have stored the
 * resting values first.
 */
#include "client/combat/hud/end/BannerStar.h"
#include "engine/animation/tween/Punch.h"
#include "engine/frame/Routine.h"
#include "engine/math/Vectors.h"

namespace Korvane::Client {

static constexpr float StarAppearSeconds = 0.33f, StarAppearStagger = 0.1f;
static constexpr float StarSuccessStagger = 0.33f, StarSuccessDelay = 0.15f, StarEffectLead = 0.05f;
static constexpr float StarPunchSeconds = 0.25f, StarLightSeconds = 0.15f;
static constexpr float StarPunchDistance = 40, StarPunchAngle = 6, StarPunchScale = 0.75f;

void BannerStar::Created() {
    _startPosition = object().position;
    _startScale = object().scale;
    _originalColor = _image->color;
    _image->SetEnabled(false);
}

void BannerStar::PlayAnimation(bool isSuccess, int starIndex) {
    object().position = _startPosition;
    object().scale = vec3(0);
    // Halves the brightness but keeps the alpha. `PlaySuccess` returns to the stored colour.
    _image->color = {_originalColor.r / 2, _originalColor.g / 2, _originalColor.b / 2, _originalColor.a};
    _image->grey = 1;
    _image->SetEnabled(true);
    _effect->SetActive(false);
    const auto onAppeared = [=, this] {
        // The delay counts from the end of this star's own appearance, so both staggers add up.
        // Star 0 is punched at 0.33 + 0.15 = 0.48 seconds, star 1 at 0.1 + 0.33 + 0.33 + 0.15 =
        // 0.91.
        if (isSuccess) PlaySuccess(starIndex * StarSuccessStagger + StarSuccessDelay);
    };
    Tween::To(object(), &Transform::scale, _startScale, StarAppearSeconds,
              {.ease = Elastic{1, 0.25f}, .delay = starIndex * StarAppearStagger, .completed = {*this, onAppeared}});
}

void BannerStar::PlaySuccess(float punchDelay) {
    if (!object().ActiveInScene()) return;
    // The effect starts 0.05 seconds before the punch. The clamp covers punch delays shorter than
    // that.
    Start(ShowEffect(std::max(0.f, punchDelay - StarEffectLead)));
    const vec3 punch = Normalized(_startPosition) * StarPunchDistance;
    const PunchOptions once{.vibrato = 1, .delay = punchDelay};
    Punch(object(), &Transform::position, punch, StarPunchSeconds, once);
    // A star to the right of the origin has a positive `punch.x` and turns by -6 degrees, one to
    // the left by 6. At x = 0 the sign is 0 and it does not tilt.
    Punch(object(), &Transform::angles, {0, 0, GetRotation(punch.x)}, StarPunchSeconds, once);
    Punch(object(), &Transform::scale, vec3(StarPunchScale), StarPunchSeconds, {.vibrato = 10, .delay = punchDelay});
    Tween::To(*_image, &Image::color, _originalColor, StarLightSeconds, {.delay = punchDelay});
    Tween::To(*_image, &Image::grey, 0, StarLightSeconds, {.delay = punchDelay});
}

float BannerStar::GetRotation(float punchX) { return -glm::sign(punchX) * StarPunchAngle; }

Routine BannerStar::ShowEffect(float delay) {
    co_await Seconds{delay};
    _effect->SetActive(true);
}

} // namespace Korvane::Client
