/*
 * Turns ability states and icons into pooled views, paired by index. `Set` hands the old views
 * back before it takes new ones, and the container for active abilities then draws their level
 * bars. Locks and hidden bars apply to the views present at the time, so they have to follow
 * `Set`.
 */
#include "client/heroes/abilities/HeroScreenAbilitiesContainers.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "combat_engine/state/AbilityState.h"

namespace Korvane::Client {

void HeroScreenAbilitiesContainerBase::Set(AbilityStates abilityStates, const AbilityIcons& icons,
                                           const AbilityViewDelegates& delegates) {
    Clear();
    // The shorter list decides: 3 states with 2 icons make 2 views.
    for (std::size_t i = 0; i < std::min(abilityStates.size(), icons.size()); ++i)
        _abilityViews.emplace_back(CreateAbilityView())->Set(abilityStates[i], icons[i], delegates);
}

void HeroScreenAbilitiesContainerBase::Clear() { ReturnAllPoolables(std::exchange(_abilityViews, {})); }

HeroScreenAbilityViewBase& HeroScreenAbilitiesContainerBase::CreateAbilityView() {
    return *_gameObjectPoolService->GetObject<HeroScreenAbilityViewBase>(ToText(_abilityType), _abilityViewsContainer);
}

void HeroScreenActiveAbilitiesContainer::Set(AbilityStates abilityStates, const AbilityIcons& icons,
                                             const AbilityViewDelegates& delegates) {
    HeroScreenAbilitiesContainerBase::Set(abilityStates, icons, delegates);
    SetAbilityLevels(abilityStates);
}

// The pool of this container's type must hold `HeroScreenActiveAbilityView` objects, or the cast
// throws.
void HeroScreenActiveAbilitiesContainer::SetAbilityLevels(AbilityStates abilityStates) {
    for (std::size_t i = 0; i < abilityStates.size(); ++i)
        ViewAt<HeroScreenActiveAbilityView>(i).SetAbilityLevels(abilityStates[i].Level, LevelCap);
}

// With 4 views and 2 abilities, views 0 and 1 open, and 2 and 3 are locked.
void HeroScreenActiveAbilitiesContainer::SetAbilitiesAvailable(std::size_t numberOfAbilities) {
    for (std::size_t i = 0; i < _abilityViews.size(); ++i)
        ViewAt<HeroScreenActiveAbilityView>(i).SetLocked(i >= numberOfAbilities);
}

void HeroScreenActiveAbilitiesContainer::HideAbilityLevels() {
    for (std::size_t i = 0; i < _abilityViews.size(); ++i) ViewAt<HeroScreenActiveAbilityView>(i).HideAbilityLevels();
}

} // namespace Korvane::Client
