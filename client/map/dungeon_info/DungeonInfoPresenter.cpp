#include "client/map/dungeon_info/DungeonInfoPresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/dungeon_info/DungeonRewardsProvider.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/widgets/resources/RefillButtonClickedCommand.h"

namespace Korvane::Client {

void DungeonInfoPresenter::Setup(IDungeonInfoView& view) {
    _view = &view;
    const auto id = _globalStateService.CurrentDungeonIdState.TryGet();
    const auto node = _mapNodeService.Get(id);
    _dungeon = _dungeonService.Get(id);
    const auto& blueprint = *_dungeon->Blueprint;

    view.SetTitle(blueprint.Name);
    view.SetIsland(node->Blueprint->IslandId);
    view.SetRating(node->Resolved ? node->Resolved->Rating : 0);
    view.SetBattleButtonEnabled(_dungeon->CanEnter());
    view.SetDailyLimit(node->RemainingDailyCount);
    view.SetDungeonCost(_resourceFacade.Get(blueprint.Cost.ResourceId), blueprint.Cost.ResourceAmount);
    view.SetRewards(GetClaimableRewards());
    view.SetEnemy(GetDungeonEnemyRepresentative(*_dungeon, _characterService)->Blueprint->AssetId,
                  GetDungeonEnemyRepresentativeColor(*_dungeon, _characterService));
    view.ShowEnemyInfo(_showingEnemyInfo);
    _remainingDailyCountChanged =
        node->RemainingDailyCount.Changed.Subscribe([&view](auto&, auto& current) { view.SetDailyLimit(current); });
}

std::vector<LootTableItem> DungeonInfoPresenter::GetClaimableRewards() const {
    auto rewards = _dungeonRewardsProvider.Get(_dungeon->Blueprint->Rewards);
    std::erase_if(rewards, [&](auto& item) { return !IsClaimable(item, &_mapNodeService, _dungeon->Blueprint->Id); });
    return rewards;
}

void DungeonInfoPresenter::OnStartButtonClicked() const { _uiService.CreateAndShow(UiId::BattlePreparation); }

void DungeonInfoPresenter::OnStartButtonWhileCantAffordClicked() const {
    _refillCommand.OfferRefill(_dungeon->Blueprint->Cost.ResourceId);
}

void DungeonInfoPresenter::OnShowEnemyInfoClicked() {
    _showingEnemyInfo = !_showingEnemyInfo;
    _view->ShowEnemyInfo(_showingEnemyInfo);
}

} // namespace Korvane::Client
