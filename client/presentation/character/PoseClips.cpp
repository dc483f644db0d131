#include "client/presentation/character/PoseClips.h"
#include "client/presentation/fighters/CharacterWeaponController.h"
#include "client/presentation/fighters/RotateTowardsCamera.h"

namespace Korvane::Client {

void CharacterLookAtPositionAsset::Prepare(CharacterLookAtPositionBehaviour& copy, const ClipContext& context) const {
    CharacterClipAssetOf::Prepare(copy, context);
    copy._targetPosition = context.Resolve(target);
}

void CharacterLookAtPositionBehaviour::Apply(CharacterView& view) {
    const auto& rotation = view.Components().RotateTowardsCamera;
    if (rotation && _targetPosition) rotation->SetTimelineAffected(_targetPosition->WorldPosition(), value);
}

void CharacterRotationControlBehaviour::Apply(CharacterView& view) {
    const auto& rotation = view.Components().RotateTowardsCamera;
    if (!rotation) return;
    rotation->SetDisableByTimeline(value);
    rotation->SetFullyDisabled(fullyDisable);
}

void WeaponControlBehaviour::Apply(CharacterView& view) {
    const auto& weapons = view.Components().WeaponController;
    if (weapons && _affects != Weapon::Right) weapons->LerpTowardsWorld(false, value);
    if (weapons && _affects != Weapon::Left) weapons->LerpTowardsWorld(true, value);
}

void WeaponVisibilityBehaviour::Apply(CharacterView& view) {
    if (const auto& weapons = view.Components().WeaponController) weapons->SetWeaponArtActive(active);
}

} // namespace Korvane::Client
