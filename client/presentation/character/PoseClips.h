#pragma once
#include "client/presentation/character/CharacterClip.h"

/// Clips that control where a character looks, what it does with its weapons and how it stands out.
namespace Korvane::Client {

/// Turns the character towards the target with the power `value`.
struct CharacterLookAtPositionBehaviour : CharacterClipBehaviour {
    Ref<SceneObject> _targetPosition;
    float value = 0;
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(CharacterLookAtPositionBehaviour, (CharacterClipBehaviour), (value), (), ())
};

struct CharacterLookAtPositionAsset : CharacterClipAssetOf<CharacterLookAtPositionBehaviour> {
    Exposed<> target;
    void Prepare(CharacterLookAtPositionBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(CharacterLookAtPositionAsset, (CharacterClipAssetOf), (target), (), ())
};

/// Weakens the character's turn towards the camera: at `value` 1 it holds its neutral rotation.
struct CharacterRotationControlBehaviour : CharacterClipBehaviour {
    float value = 0;
    bool fullyDisable = false;
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(CharacterRotationControlBehaviour, (CharacterClipBehaviour), (value, fullyDisable), (), ())
};

struct CharacterRotationControlAsset : CharacterClipAssetOf<CharacterRotationControlBehaviour> {
    BOOST_DESCRIBE_CLASS(CharacterRotationControlAsset, (CharacterClipAssetOf), (), (), ())
};

/// Blends weapons from the hands (`value` 0) to their world nodes (1).
struct WeaponControlBehaviour : CharacterClipBehaviour {
    enum class Weapon { Right, Left, Both };
    DESCRIBE_NESTED_ENUM(Weapon, Right, Left, Both)
    float value = 0;
    Weapon _affects = Weapon::Right;
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(WeaponControlBehaviour, (CharacterClipBehaviour), (value, _affects), (), ())
};

struct WeaponControlAsset : CharacterClipAssetOf<WeaponControlBehaviour> {
    BOOST_DESCRIBE_CLASS(WeaponControlAsset, (CharacterClipAssetOf), (), (), ())
};

struct WeaponVisibilityBehaviour : CharacterClipBehaviour {
    bool active = true;
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(WeaponVisibilityBehaviour, (CharacterClipBehaviour), (active), (), ())
};

struct WeaponVisibilityAsset : CharacterClipAssetOf<WeaponVisibilityBehaviour> {
    BOOST_DESCRIBE_CLASS(WeaponVisibilityAsset, (CharacterClipAssetOf), (), (), ())
};

/// Fades out the character's team-mates, so that none of them hides it.
struct TeamMatesFadeBehaviour : CharacterClipBehaviour {
    void Apply(CharacterView& view) override;
    void Exited() override;
    BOOST_DESCRIBE_CLASS(TeamMatesFadeBehaviour, (CharacterClipBehaviour), (), (), ())
};

struct TeamMatesFadeAsset : CharacterClipAssetOf<TeamMatesFadeBehaviour> {
    BOOST_DESCRIBE_CLASS(TeamMatesFadeAsset, (CharacterClipAssetOf), (), (), ())
};

} // namespace Korvane::Client
