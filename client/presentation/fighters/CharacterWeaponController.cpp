/*
 * Hides a character's weapon art and pulls its weapons out of the hand, and also decides whether a
 * horn is shown. For a pull, SetToWorldSpace records the weapon's pose in the world node, and
 * LateUpdated then blends towards that node by the amount set.
 */
#include "client/presentation/fighters/CharacterWeaponController.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

// The art is remembered here because it can't be recognized by its active state once hidden. Of
// several active ones the last is kept.
void CharacterWeaponController::Enabled() {
    for (const auto& art : _weaponArts)
        if (art && art->ActiveInScene()) _activeWeaponArt = art;
}

void CharacterWeaponController::SetWeaponArtActive(bool active) const {
    if (_activeWeaponArt) _activeWeaponArt->SetActive(active);
}

void CharacterWeaponController::SetToWorldSpace(bool affectRightWeapon) {
    const auto& weapon = Select(affectRightWeapon);
    weapon.WorldNode->SetWorldRotation(weapon.WeaponNode->WorldRotation());
    weapon.WorldNode->SetWorldPosition(weapon.WeaponNode->WorldPosition());
}

// Each blend starts from the animator's new pose, so it doesn't build up: 0.25 keeps the weapon a
// quarter of the way.
void CharacterWeaponController::LateUpdated() {
    for (const auto* weapon : {&_leftWeapon, &_rightWeapon}) {
        if (weapon->Lerp <= 0 || !weapon->WeaponNode || !weapon->WorldNode) continue;
        auto& node = *weapon->WeaponNode;
        node.SetWorldPosition(Lerp(node.WorldPosition(), weapon->WorldNode->WorldPosition(), weapon->Lerp));
        node.SetWorldRotation(Slerp(node.WorldRotation(), weapon->WorldNode->WorldRotation(), weapon->Lerp));
    }
}

void CharacterHornView::Created() { _horn->SetActive(!Device::Get().package.contains("korvane")); }

} // namespace Korvane::Client
