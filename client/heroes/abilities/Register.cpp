/*
 * Registers the classes of the ability, ability upgrade and ascension panels. Each class is passed
 * as a template argument, so registration needs no instance and can run before a panel exists.
 */
#include "client/heroes/Install.h"
#include "client/heroes/abilities/HeroScreenAbilitiesPresenter.h"
#include "client/heroes/ability_upgrade/AbilityGateView.h"
#include "client/heroes/ability_upgrade/AbilityUpgradeActiveAbilitiesContainer.h"
#include "client/heroes/ability_upgrade/AbilityUpgradeState.h"
#include "client/heroes/ascension/HeroScreenAscension.h"
#include "client/widgets/controls/UiActiveHandler.h"
#include "client/widgets/resources/ResourceCostView.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

// The view and container base classes are not listed, only classes derived from them. A new
// component for these panels needs its own entry here.
void RegisterHeroPanels() {
    // This one creates dialog states and is no component, so it goes to the asset types.
    AssetTypes::Add<AbilityUpgradeStateFactory>();
    ComponentTypes::Add<AbilityGateView>();
    ComponentTypes::Add<AbilityLevelSegment>();
    ComponentTypes::Add<AbilityUpgradeActiveAbilitiesContainer>();
    ComponentTypes::Add<AbilityUpgradeActiveAbilityView>();
    ComponentTypes::Add<HeroScreenAbilitiesPresenter>();
    ComponentTypes::Add<HeroScreenAbilitiesTypeSelectionView>();
    ComponentTypes::Add<HeroScreenActiveAbilitiesContainer>();
    ComponentTypes::Add<HeroScreenActiveAbilityLevelView>();
    ComponentTypes::Add<HeroScreenActiveAbilityView>();
    ComponentTypes::Add<HeroScreenAscension>();
    ComponentTypes::Add<HeroScreenLandingAbilitiesContainer>();
    ComponentTypes::Add<HeroScreenLandingAbilityView>();
    ComponentTypes::Add<HeroScreenPassiveAbilityView>();
    ComponentTypes::Add<HeroScreenPassivelAbilitiesContainer>();
}

} // namespace Korvane::Client
