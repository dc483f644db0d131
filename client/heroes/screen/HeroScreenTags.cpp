#include "client/heroes/screen/HeroScreenTags.h"
#include "client/services/resources/ResourceAssets.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void HeroScreenTagItem::Initialize(float startAngle) {
    Origin = object().position;
    Angle = startAngle;
}

void HeroScreenTagItem::Show(float targetX, double delay) {
    constexpr double Duration = 0.25;
    Hide();
    Origin.x = IsInvertedPosition(targetX) ? -targetX : targetX;
    UpdateAnimation();
    const vec3 destination = std::exchange(object().position, vec3(0));
    const TweenOptions options{.ease = Elastic{.amplitude = 0.5f, .period = 0.25f}, .delay = delay};
    Tween::To(object(), &Transform::position, destination, Duration, options);
    Tween::To(object(), &Transform::scale, vec3(1), Duration, options);
}

void HeroScreenTagItem::Hide() {
    KillTweens(object());
    object().scale = vec3(0);
}

void HeroScreenTagItem::UpdateAnimation() {
    const float radians = glm::radians(Angle);
    object().position = vec3(Origin + vec2(glm::sin(radians) * 8, glm::cos(radians) * 3), 0);
    Angle += World::Get().deltaTime * RotationSpeedFactor;
    if (Angle > 360) Angle -= 360;
}

void HeroScreenTagItem::SetRaceImage(std::string_view race) const {
    _image->sprite = LoadResourceIcon("UI_Icon_Race-" + std::string(race));
}

void HeroScreenTagItem::SetRoleImage(std::string_view role) const {
    _image->sprite = LoadResourceIcon("UI_Icon_Role-" + std::string(role));
}

// ---- the group

void HeroScreenTags::Initialize(std::vector<Ref<HeroScreenTagItem>> tags) {
    _tags = std::move(tags);
    _animationStartTime.reset();
    for (int i = 0; const auto& tag : _tags) tag->Initialize(360.f / _tags.size() * i++);
}

void HeroScreenTags::Show(float heroColliderRadius) {
    constexpr float MinDistance = 270, MaxDistance = 340, MaxRadius = 0.87f;
    constexpr double FirstDelay = 0.25, DelayStep = 0.05;
    const float targetX = std::lerp(MinDistance, MaxDistance, Clamp01(heroColliderRadius / MaxRadius));
    for (int i = 0; const auto& tag : _tags) tag->Show(targetX, FirstDelay + DelayStep * i++);
    _animationStartTime = World::Get().time + FirstDelay + DelayStep * _tags.size();
}

void HeroScreenTags::Hide() {
    _animationStartTime.reset();
    for (const auto& tag : _tags) tag->Hide();
}

void HeroScreenTags::UpdateAnimations() const {
    if (!_animationStartTime || World::Get().time < *_animationStartTime) return;
    for (const auto& tag : _tags) tag->UpdateAnimation();
}

} // namespace Korvane::Client
