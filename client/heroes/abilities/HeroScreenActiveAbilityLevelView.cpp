/*
 * Draws an ability's level as a row of segments, each with a sprite for its state. `Set` starts
 * from a fully disabled bar, and marks and upgrade animations go on top of it afterwards.
 */
#include "client/heroes/abilities/HeroScreenActiveAbilityLevelView.h"

namespace Korvane::Client {

void AbilityLevelSegment::SetSprite(const std::shared_ptr<const Sprite>& sprite) {
    // Removes the mark of the next level, so `SetNextActive` has to come after `Set`.
    ResetMaterial();
    _icon->sprite = sprite;
}

void AbilityLevelSegment::PlayUpgrade() {
    if (_playableDirector) _playableDirector->Play(_playableDirector->timeline);
}

void HeroScreenActiveAbilityLevelView::Set(int abilityLevel, int abilityCap) {
    ResetVisuals();
    // With 6 segments, level 2 and cap 4, two are unlocked, two available and two stay disabled.
    for (int i = 0; i < std::min(int(_levelSegments.size()), abilityCap); ++i)
        i < abilityLevel ? _levelSegments[i]->SetUnlocked() : _levelSegments[i]->SetAvailable();
}

void HeroScreenActiveAbilityLevelView::SetNextActive(int level) {
    if (HasSegment(level)) _levelSegments[level - 1]->SetNextActive();
}

void HeroScreenActiveAbilityLevelView::PlayUpgrade(int level) {
    if (HasSegment(level)) _levelSegments[level - 1]->PlayUpgrade();
}

void HeroScreenActiveAbilityLevelView::ResetMaterial() {
    for (const auto& segment : _levelSegments) segment->ResetMaterial();
}

void HeroScreenActiveAbilityLevelView::ResetVisuals() {
    for (const auto& segment : _levelSegments) segment->SetDisabled();
}

} // namespace Korvane::Client
