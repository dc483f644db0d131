/*
 * Keeps one view per active ability and passes levels, selection and locks on to them. Views and
 * states are matched by index, so later calls of Set must bring the abilities in the order of the
 * first. Set the levels before selecting, since a selected view marks the level after the one it
 * has stored.
 */
#include "client/heroes/ability_upgrade/AbilityUpgradeActiveAbilitiesContainer.h"
#include "combat_engine/state/AbilityState.h"

namespace Korvane::Client {

void AbilityUpgradeActiveAbilitiesContainer::Set(AbilityStates abilityStates, const AbilityIcons& icons,
                                                 const AbilityViewDelegates& delegates) {
    if (_abilityViews.empty()) HeroScreenAbilitiesContainerBase::Set(abilityStates, icons, delegates);
    SetAbilityLevels(abilityStates);
}

HeroScreenAbilityViewBase& AbilityUpgradeActiveAbilitiesContainer::CreateAbilityView() {
    auto& view = Copy(*_heroScreenAbilityViewBasePrefab, _abilityViewsContainer);
    view.Initialize();
    return view;
}

void AbilityUpgradeActiveAbilitiesContainer::SetAbilityLevels(AbilityStates abilityStates) {
    for (std::size_t i = 0; i < abilityStates.size(); ++i)
        ViewAt<View>(i).SetAbilityLevels(abilityStates[i].Level, LevelCap);
}

void AbilityUpgradeActiveAbilitiesContainer::SelectAbilityView(const Common::Guid& abilityId) {
    // An id that no view has leaves all of them unselected.
    for (std::size_t i = 0; i < _abilityViews.size(); ++i) {
        auto& view = ViewAt<View>(i);
        view.AbilityId() == abilityId ? view.Selected() : view.NotSelected();
    }
}

void AbilityUpgradeActiveAbilitiesContainer::SetAbilitiesAvailable(std::size_t numberOfAbilities) {
    // With 2 available out of 3, indexes 0 and 1 are open and 2 is locked; 0 locks them all.
    for (std::size_t i = 0; i < _abilityViews.size(); ++i) ViewAt<View>(i).SetLocked(i >= numberOfAbilities);
}

} // namespace Korvane::Client
