#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Engine {
class Renderer;
}

/// Clips for the timelines inside effects. They do nothing while their object is absent.
namespace Korvane::Client {
using namespace Engine;
class MaterialProperties;

/// Drives "_Fade", "_Timing" and "_Shift" of a renderer's own material.
struct EffectMaterialBehaviour : ClipBehaviour {
    Ref<Renderer> _renderer;
    float Fade = 0, Timing = 0, Shift = 0;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(EffectMaterialBehaviour, (ClipBehaviour), (Fade, Timing, Shift), (), ())
};

struct EffectMaterialAsset : ClipAssetOf<EffectMaterialBehaviour> {
    Exposed<Renderer> renderer;
    void Prepare(EffectMaterialBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(EffectMaterialAsset, (ClipAssetOf), (renderer), (), ())
};

/// Drives an object's active flag and local transform.
struct EffectTransformationBehaviour : ClipBehaviour {
    Ref<SceneObject> _target;
    bool Active = true;
    vec3 Position{0}, Rotation{0}, Scale{1};
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(EffectTransformationBehaviour, (ClipBehaviour), (Active, Position, Rotation, Scale), (), ())
};

struct EffectTransformationAsset : ClipAssetOf<EffectTransformationBehaviour> {
    Exposed<> target;
    void Prepare(EffectTransformationBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(EffectTransformationAsset, (ClipAssetOf), (target), (), ())
};

/// Drives the value of a `MaterialProperties`.
struct MaterialPropertiesBehaviour : ClipBehaviour {
    Ref<MaterialProperties> _materialProperties;
    float value = 0;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(MaterialPropertiesBehaviour, (ClipBehaviour), (value), (), ())
};

struct MaterialPropertiesAsset : ClipAssetOf<MaterialPropertiesBehaviour> {
    Exposed<Client::MaterialProperties> MaterialProperties;
    void Prepare(MaterialPropertiesBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(MaterialPropertiesAsset, (ClipAssetOf), (MaterialProperties), (), ())
};

/// Holds the particle systems of its track's object and of those below at the clip's time, always with the same seed.
struct LightControlBehaviour : ClipBehaviour {
    Ref<SceneObject> _bound;
    void Updated(double time, double) override;
    BOOST_DESCRIBE_CLASS(LightControlBehaviour, (ClipBehaviour), (), (), ())
};

struct LightControlAsset : ClipAssetOf<LightControlBehaviour> {
    void Prepare(LightControlBehaviour& copy, const ClipContext& context) const override {
        copy._bound = context.bound;
    }
    BOOST_DESCRIBE_CLASS(LightControlAsset, (ClipAssetOf), (), (), ())
};

} // namespace Korvane::Client
