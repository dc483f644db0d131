/*
 * Passes clip values on to a character's rotation and weapon components, and fades its team-mates.
 * The components are optional, so each `Apply` checks for its own and does nothing without it.
 * Only the fade undoes its effect on exit; the others leave the last value they set.
 */
#include "client/presentation/character/PoseClips.h"
#include "client/presentation/fighters/CharacterWeaponController.h"
#include "client/presentation/fighters/RotateTowardsCamera.h"

namespace Korvane::Client {

// The target is resolved once for the clip, but its position is read in every frame, so the
// character can follow a moving target.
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
    // Each test excludes only the opposite side, so `Both` passes the two of them. The flag is
    // false for the left weapon and true for the right.
    if (weapons && _affects != Weapon::Right) weapons->LerpTowardsWorld(false, value);
    if (weapons && _affects != Weapon::Left) weapons->LerpTowardsWorld(true, value);
}

void WeaponVisibilityBehaviour::Apply(CharacterView& view) {
    if (const auto& weapons = view.Components().WeaponController) weapons->SetWeaponArtActive(active);
}

/// Each stands on a spawn point of the team.
static void SetAlphaOfTeamMates(const CharacterView& view, float alpha) {
    // Goes up two levels, from the character to its spawn point to the team, and does nothing if
    // either is missing.
    const auto spawn = view.object().parent();
    if (const auto team = spawn ? spawn->parent() : nullptr)
        for (const auto& mate : team->GetAllInChildren<CharacterView>())
            if (mate.get() != &view) mate->object().alpha = alpha;
}

// The clip's weight is the strength of the fade: 0.25 leaves an alpha of 0.75, and full weight
// hides the team-mates.
void TeamMatesFadeBehaviour::Apply(CharacterView& view) { SetAlphaOfTeamMates(view, 1 - weight); }

void TeamMatesFadeBehaviour::Exited() {
    // `Updated` checks the view before `Apply`, but this call doesn't pass through it. Alpha
    // returns to 1, whatever it was before the clip.
    if (_characterView) SetAlphaOfTeamMates(*_characterView, 1);
}

} // namespace Korvane::Client
