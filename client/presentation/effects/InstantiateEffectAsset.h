#pragma once
#include "client/presentation/tweens/IClipAssetWithExposedReferences.h"
#include "engine/animation/timeline/Timeline.h"

namespace Korvane::Client {
using namespace Engine;

/// Base of the clips that show instances of an effect template for their length. An instance takes the colour of the
/// character whose timeline it is, and its timeline players and particle systems follow the clip's time.
struct InstantiateEffectShared : ClipAsset {
    Engine::Template<SceneObject> Template;
    bool ReturnEffectToPoolWhenTimelineEnds = true;
    BOOST_DESCRIBE_CLASS(InstantiateEffectShared, (ClipAsset), (Template, ReturnEffectToPoolWhenTimelineEnds), (), ())

protected:
    using Behaviours = std::vector<std::unique_ptr<ClipBehaviour>>;
    /// Takes an instance and appends the behaviours that drive it.
    SceneObject& CreateInstance(const SceneObject& owner, const Ref<SceneObject>& parent, Behaviours& behaviours) const;
};

/// Shows an effect under `Parent`, or with `UseTargetAnchor` one on each of the ability's targets on `Side`.
struct InstantiateEffectAsset : InstantiateEffectShared, IClipAssetWithExposedReferences {
    enum class Sides { Both, Own, Other }; // as the caster sees them
    DESCRIBE_NESTED_ENUM(Sides, Both, Own, Other)

    Exposed<> Parent;
    bool UseTargetAnchor = false;
    Sides Side = Sides::Both;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    std::vector<std::string> GetExposedReferencesNames() const override { return {Parent.name}; }
    BOOST_DESCRIBE_CLASS(InstantiateEffectAsset, (InstantiateEffectShared), (Parent, UseTargetAnchor, Side), (), ())
};

/// The templates that the timeline's effect and projectile clips spawn, for which its character needs pools.
std::vector<Template<SceneObject>> GetEffectTemplates(const Timeline& timeline);

} // namespace Korvane::Client
