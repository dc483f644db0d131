#pragma once
#include "client/presentation/materials/AnimationTexture.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class Renderer;
}

namespace Korvane::Client {

/// Plays the clips of an animation texture on a renderer, one after another, while a camera sees it.
class AnimationTextureUtility : public Component {
public:
    bool SimpleMode = true; // only gives the renderer a random phase; the shader keeps the time
    Ref<Engine::Renderer> Renderer;
    std::shared_ptr<const AnimationTextureData> Data; // not needed in simple mode
    float SecondaryAnimationChance = 0.2f;

    const AnimationData& PrimaryAnimation() const { return Data->PrimaryAnimationData; }
    const std::vector<AnimationData>& SecondaryAnimations() const { return Data->SecondaryAnimationData; }
    const AnimationData& GetRandomAnimation() const;

    /// Plays the clip, and then random ones without end.
    Routine PlayAnimation(AnimationData animationData, bool randomStart);
    void SetAnimation(const AnimationData& animationData) const;
    void SetTime(float time) const;
    void SetOffset() const;

    BOOST_DESCRIBE_CLASS(AnimationTextureUtility, (Component), (SimpleMode, Renderer, Data, SecondaryAnimationChance),
                         (), ())

private:
    void Created() override;

    RoutineHandle _coroutine;
};

} // namespace Korvane::Client
