#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Lets timelines hide what a character carries, or pull it out of the hand.
class CharacterWeaponController : public Component {
public:
    struct Weapon {
        Ref<SceneObject> WeaponNode; // in the hand, posed by the animator in every frame
        Ref<SceneObject> WorldNode;  // where it is pulled to
        float Lerp = 0;
        BOOST_DESCRIBE_CLASS(Weapon, (), (WeaponNode, WorldNode, Lerp), (), ())
    };

    const Weapon& RightWeapon() const { return _rightWeapon; }

    /// Shows or hides the weapon art that was active when this component was enabled.
    void SetWeaponArtActive(bool active) const;
    /// Puts the world node where the weapon is now.
    void SetToWorldSpace(bool affectRightWeapon);
    /// 0 leaves the weapon in the hand, 1 holds it at the world node.
    void LerpTowardsWorld(bool affectRightWeapon, float amount) { Select(affectRightWeapon).Lerp = amount; }

    BOOST_DESCRIBE_CLASS(CharacterWeaponController, (Component), (), (), (_weaponArts, _leftWeapon, _rightWeapon))

private:
    void Enabled() override;
    void LateUpdated() override;
    Weapon& Select(bool right) { return right ? _rightWeapon : _leftWeapon; }

    std::vector<Ref<SceneObject>> _weaponArts;
    Weapon _leftWeapon, _rightWeapon;
    Ref<SceneObject> _activeWeaponArt;
};

/// Shows a character's horn only in builds of other products.
class CharacterHornView : public Component {
public:
    BOOST_DESCRIBE_CLASS(CharacterHornView, (Component), (), (), (_horn))

private:
    void Created() override;
    Ref<SceneObject> _horn;
};

} // namespace Korvane::Client
