#pragma once
#include "client/presentation/character/CharacterClip.h"

/// Clips that move a character's model over the battlefield. Nothing is put back when they end.
namespace Korvane::Client {

/// Flies the model from the landing start locator to the target locator (`_movement` 0 to 0.5), then home (to 1).
struct LandingSkillBehaviour : CharacterClipBehaviour {
    float _movement = 0;
    vec3 _additionalMovement{0};
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(LandingSkillBehaviour, (CharacterClipBehaviour), (_movement, _additionalMovement), (), ())
};

struct LandingSkillAsset : CharacterClipAssetOf<LandingSkillBehaviour> {
    BOOST_DESCRIBE_CLASS(LandingSkillAsset, (CharacterClipAssetOf), (), (), ())
};

/// Moves the model from home (`value` 0) to just short of the target locator (1). A character that is its own target
/// stays at home.
struct MoveToOtherCharacterBehaviour : CharacterClipBehaviour {
    float _distanceToTarget = 0;
    bool _useRotation = false, _reverse = false;
    float value = 0, rotate = 0;
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(MoveToOtherCharacterBehaviour, (CharacterClipBehaviour), (value, rotate), (), ())
};

struct MoveToOtherCharacterAsset : CharacterClipAssetOf<MoveToOtherCharacterBehaviour> {
    float DistanceToTarget = 0;
    bool UseRotation = false, Reverse = false;
    void Prepare(MoveToOtherCharacterBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(MoveToOtherCharacterAsset, (CharacterClipAssetOf), (DistanceToTarget, UseRotation, Reverse),
                         (), ())
};

/// Runs the model along the ability's targets and, while `_dealingDamage`, hits each one once, in order.
struct SweepByMultipleCharactersBehaviour : CharacterClipBehaviour {
    float _approachTargets = 0; // 0 is at home, 1 on the path
    float _moveOverTargets = 0; // 0 is at the first target, 1 at the last
    bool _dealingDamage = false;
    float _cameraShakeStrength = 0, _cameraShakeDuration = 0; // of each hit

    void Started() override { _currentTarget = -1; }
    void Apply(CharacterView& view) override;
    /// Hits the target unless it, or a later one, has been hit.
    void TriggerDamage(int index);
    BOOST_DESCRIBE_CLASS(SweepByMultipleCharactersBehaviour, (CharacterClipBehaviour),
                         (_approachTargets, _moveOverTargets, _dealingDamage, _cameraShakeStrength,
                          _cameraShakeDuration),
                         (), ())

private:
    int _currentTarget = -1;
};

struct SweepByMultipleCharactersAsset : CharacterClipAssetOf<SweepByMultipleCharactersBehaviour> {
    BOOST_DESCRIBE_CLASS(SweepByMultipleCharactersAsset, (CharacterClipAssetOf), (), (), ())
};

} // namespace Korvane::Client
