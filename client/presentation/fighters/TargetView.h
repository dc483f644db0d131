#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;
class AbilityViews;

/// How the photo studio frames a character's portrait.
struct CharacterViewPhotoStudioPortraitData {
    Ref<SceneObject> LookAtJoint;
    float CameraDistance = 7;
    vec3 Rotation{0, -30, 0};
};
BOOST_DESCRIBE_STRUCT(CharacterViewPhotoStudioPortraitData, (), (LookAtJoint, CameraDistance, Rotation))

/// How the photo studio places a character.
struct CharacterViewPhotoStudioData {
    vec3 Offset{0}, Rotation{0, 180, 0}, Scale{1};
    CharacterViewPhotoStudioPortraitData PortraitData;
};
BOOST_DESCRIBE_STRUCT(CharacterViewPhotoStudioData, (), (Offset, Rotation, Scale, PortraitData))

/// A view's dimensions, in world units.
struct CharacterViewData {
    float Radius = 0.5f, Height = 1.5f;
    float NormalizedSize = 1; // the largest heroes stand in front
    float RotationOffset = 0; // yaw towards the camera, in degrees
    bool Recolorable = true;
    CharacterViewPhotoStudioData PhotoStudioData;

    void SetValues(float radius, float height) { Radius = radius, Height = height; }
    /// Measures the owner's largest billboard, unless all dimensions are already set.
    void AutoSetup(const SceneObject& owner);
};
BOOST_DESCRIBE_STRUCT(CharacterViewData, (),
                      (Radius, Height, NormalizedSize, RotationOffset, Recolorable, PhotoStudioData))

/// Something that an ability can aim at.
class TargetView : public Component {
public:
    /// The result of the ability that this view is showing as the attacker; may be null.
    std::shared_ptr<const AbilityViews> AbilityResult;

    const CharacterViewData& Data() const { return _data; }
    /// The parent for effects on this target.
    virtual SceneObject& EffectParent() const = 0;
    /// Where projectiles and beams hit.
    virtual SceneObject& ParticleHitPosition() const = 0;
    /// Whether both fight on the same side. The enemies' views are mirrored.
    bool IsAllyOf(const TargetView& other) const { return (object().scale.x < 0) == (other.object().scale.x < 0); }
    /// Mirrors the directions of the particle systems, for the enemies' side.
    void FlipParticleSystems() const;
    BOOST_DESCRIBE_CLASS(TargetView, (Component), (), (_data), ())

protected:
    CharacterViewData _data;
};

using TargetViews = std::vector<Ref<TargetView>>;

/// A target without a model.
class PreviewCharacterView : public TargetView {
public:
    /// Resets all other data to the defaults.
    void Setup(float radius, int height) { _data = {.Radius = radius, .Height = float(height)}; }
    SceneObject& EffectParent() const override { return object(); }
    SceneObject& ParticleHitPosition() const override { return object(); }
    BOOST_DESCRIBE_CLASS(PreviewCharacterView, (TargetView), (), (), ())
};

} // namespace Korvane::Client
