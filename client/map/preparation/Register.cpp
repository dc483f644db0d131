#include "client/map/preparation/Register.h"
#include "client/map/LandscapeView.h"
#include "client/map/preparation/BattlePreparationScreen.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterBattlePreparation() {
    AssetTypes::Add<BattlePreparationScreenStateFactory>();
    ComponentTypes::Add<BattlePreparationScreen>();
    ComponentTypes::Add<BattlePreparationReadyButton>();
    ComponentTypes::Add<BattlePreparationDungeonPresenter>();
    ComponentTypes::Add<BattlePreparationDungeonColorView>();
    ComponentTypes::Add<BattlePreparationLandingAbilityView>();
    ComponentTypes::Add<ElementalAdvantageChartView>();
    ComponentTypes::Add<ElementalAdvantageItemView>();
    ComponentTypes::Add<DungeonEntryRequirementsPresenter>();
    ComponentTypes::Add<DungeonRequirementPresenter>();
    ComponentTypes::Add<HeroTeamPresenter>();
    ComponentTypes::Add<LandscapeView>();
    ComponentTypes::Add<HeroTeamSlotView>();
}

} // namespace Korvane::Client
