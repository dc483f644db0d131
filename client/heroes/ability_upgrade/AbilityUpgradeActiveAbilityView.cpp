/*
 * Shows one ability's level bar and its selected or unselected look. SetAbilityLevels stores level
 * and cap, and Selected works from these stored numbers, so it has to come later.
 */
#include "client/heroes/ability_upgrade/AbilityUpgradeActiveAbilityView.h"
#include "combat_engine/state/AbilityState.h"

namespace Korvane::Client {

void AbilityUpgradeActiveAbilityView::Initialize() {
    ListenToHover(*_button);
    ListenToClick(*_button);
}

const Common::Guid& AbilityUpgradeActiveAbilityView::AbilityId() const { return _abilityState->Ability->Id; }

void AbilityUpgradeActiveAbilityView::SetAbilityLevels(int abilityLevel, int abilityCap) {
    _currentLevel = abilityLevel;
    _levelCap = abilityCap;
    _heroScreenActiveAbilityLevelView->Set(abilityLevel, abilityCap);
}

void AbilityUpgradeActiveAbilityView::Selected() {
    // At level 3 with cap 5 this marks level 4. At level 5 it asks for 6, which SetNextActive
    // ignores, so only the button colour changes.
    SetNextActive(_currentLevel + 1);
    _button->image->color = _selectedColor;
}

void AbilityUpgradeActiveAbilityView::NotSelected() {
    _heroScreenActiveAbilityLevelView->ResetMaterial();
    _button->image->color = _nonSelectedColor;
}

void AbilityUpgradeActiveAbilityView::SetNextActive(int abilityLevel) {
    if (abilityLevel <= _levelCap) _heroScreenActiveAbilityLevelView->SetNextActive(abilityLevel);
}

} // namespace Korvane::Client
