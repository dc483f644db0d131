#include "client/presentation/materials/AnimationTextureUtility.h"
#include "common/checks/Checks.h"
#include "engine/frame/World.h"
#include "engine/math/VisualRandom.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/Visibility.h"

namespace Korvane::Client {

void AnimationTextureUtility::Created() {
    if (SimpleMode) return SetOffset();
    VerifyNotNull(Data, "Data");
    _coroutine = Start(PlayAnimation(PrimaryAnimation(), true));

    auto& visibility = Visibility::Of(*Renderer);
    Listen(visibility.BecameVisible, [this] {
        if (!_coroutine.running()) _coroutine = Start(PlayAnimation(GetRandomAnimation(), true));
    });
    Listen(visibility.BecameInvisible, [this] { _coroutine.Stop(); });
}

const AnimationData& AnimationTextureUtility::GetRandomAnimation() const {
    const auto& secondary = SecondaryAnimations();
    if (VisualRandom::Between(0.f, 1.f) >= SecondaryAnimationChance || secondary.empty()) return PrimaryAnimation();
    return secondary[VisualRandom::Between(0, int(secondary.size()))];
}

Routine AnimationTextureUtility::PlayAnimation(AnimationData animationData, bool randomStart) {
    float time = randomStart ? VisualRandom::Between(0.f, std::max(animationData.Duration, 0.f)) : 0;
    for (;; animationData = GetRandomAnimation(), time = 0) {
        SetAnimation(animationData);
        do { // a clip without length shows its first pose for one frame
            SetTime(time);
            co_await NextFrame();
            time += World::Get().deltaTime;
        } while (time < animationData.Duration);
    }
}

void AnimationTextureUtility::SetAnimation(const AnimationData& animationData) const {
    Renderer->values.vectors["_AnimationTextureSection"] = vec4(animationData.Section, 0, 0);
    Renderer->values.floats["_AnimationLength"] = animationData.Duration;
}

void AnimationTextureUtility::SetTime(float time) const { Renderer->values.floats["_AnimationTime"] = time; }

void AnimationTextureUtility::SetOffset() const {
    constexpr float MaxOffset = 324.392f;
    Renderer->values.floats["_Offset"] = VisualRandom::Between(0.f, MaxOffset);
}

} // namespace Korvane::Client
