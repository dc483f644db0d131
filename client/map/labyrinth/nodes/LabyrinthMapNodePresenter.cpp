/*
 * Links one node's model to its view: it works out whether the node is open, passes on the plays
 * left, the stars and the prize, and turns a tap into a dialog. `Initialize` must come first,
 * since it sets the view and the model the other methods use. From then on, changes to the daily
 * count refresh the view, and arriving on the island records the unlock, until `Terminate` ends
 * both. `VerifyAvailability` runs before `SetView` each time, because the latter reads the state
 * that the former stores.
 */
#include "client/map/labyrinth/nodes/LabyrinthMapNodePresenter.h"
#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/nodes/NodePlayableVerifierAdapter.h"

namespace Korvane::Client {

LabyrinthMapNodePresenter::LabyrinthMapNodePresenter(
    GlobalStateService& globalState, MapNodeService& mapNodes, DungeonService& dungeons,
    DungeonStoryDialogService& stories, NodePlayableVerifierAdapter& playableVerifier, LabyrinthService& labyrinth,
    LootTableService& lootTables, IResourceFacade& resources,
    LabyrinthItemPersistentDataWrapper<LabyrinthNodesUnlocked>& nodesUnlocked)
    : _globalStateService(globalState), _mapNodeService(mapNodes), _dungeonService(dungeons),
      _dungeonStoryDialogService(stories), _playableVerifier(playableVerifier), _labyrinthService(labyrinth),
      _lootTableService(lootTables), _resourceFacade(resources), _labyrinthNodesUnlocked(nodesUnlocked) {}

void LabyrinthMapNodePresenter::Initialize(ILabyrinthMapNodeView& view, const std::string& mapNodeId,
                                           const std::string& islandId) {
    _view = &view;
    _mapNodeId = mapNodeId, _islandId = islandId;
    _mapNode = _mapNodeService.Get(mapNodeId);
    VerifyAvailability();
    SetView();
    _subscriptions.push_back(_mapNode->RemainingDailyCount.Changed.Subscribe([this](auto&, auto&) {
        VerifyAvailability();
        SetView();
    }));
    // Only a later change to this island records the unlock; `Initialize` itself does not.
    _subscriptions.push_back(_labyrinthService.CurrentIslandId.Changed.Subscribe([this](auto&, auto& current) {
        if (current == _islandId) RecordUnlock();
    }));
}

// Without subscriptions no event can reach the missing view, and the null view makes `AcceptsTaps`
// refuse a tap that is still waiting.
void LabyrinthMapNodePresenter::Terminate() {
    _subscriptions.clear();
    _view = nullptr;
}

// ---- state

std::shared_ptr<DungeonModel> LabyrinthMapNodePresenter::FindDungeon() const {
    return _mapNode->Blueprint->Type == MapNodeType::Dungeon ? _dungeonService.Find(_mapNodeId) : nullptr;
}

MapNodeState LabyrinthMapNodePresenter::GetMapNodeState() const {
    const auto dungeon = FindDungeon();
    // A node without a dungeon, such as a chest, ends up locked here, and the null test must come
    // first to protect `CanEnter`.
    if (!dungeon || !dungeon->CanEnter() || !_playableVerifier.IsNodePlayable(_mapNodeId)) return MapNodeState::Locked;
    // Three stars give `ActiveWithAutoComplete`; two stars, or no result yet, give `Active`.
    const bool hasAllStars = _mapNode->Resolved && _mapNode->Resolved->Rating >= MaxStarAmount;
    return hasAllStars ? MapNodeState::ActiveWithAutoComplete : MapNodeState::Active;
}

void LabyrinthMapNodePresenter::VerifyAvailability() {
    _currentState = GetMapNodeState();
    _view->SetNodeAvailability(_currentState != MapNodeState::Locked);
}

void LabyrinthMapNodePresenter::SetView() {
    // `_rating` is left alone here, so it stays at `LockedRating` for a node that has never been
    // open, which `RecordUnlock` relies on.
    if (_currentState == MapNodeState::Locked) return _view->SetDailyLimit({});
    _view->SetDailyLimit(_mapNode->RemainingDailyCount);
    _rating = _mapNode->Resolved ? _mapNode->Resolved->Rating : 0;
    // A node counts as newly unlocked only with no stars and no saved record. One star is enough
    // to make this false, even if its id was never saved.
    _view->SetStar(_rating, _rating == 0 && !_labyrinthNodesUnlocked.Load().Contains(_mapNodeId));
}

void LabyrinthMapNodePresenter::RecordUnlock() {
    // Nothing is saved for a node that was never seen open, nor twice for the same node.
    if (_rating == ILabyrinthMapNodeView::LockedRating || _labyrinthNodesUnlocked.Load().Contains(_mapNodeId)) return;
    _view->SetFirstTimeUnlocked(false);
    _labyrinthNodesUnlocked.AddAndSave(_mapNodeId);
}

bool LabyrinthMapNodePresenter::HasPlaysLeft() const { return _mapNode->HasPlaysLeft(); }

// ---- the prize

void LabyrinthMapNodePresenter::VerifyNodeReward() {
    const auto dungeon = FindDungeon();
    if (!dungeon || !dungeon->Blueprint->Rewards.LootTable) return;
    const auto table = _lootTableService.Get(dungeon->Blueprint->Rewards.LootTable->LootTableId);
    if (!table) return;

    // The order is the priority: a hero token wins over hard currency, which wins over an
    // ascension token.
    static constexpr struct {
        bool (*matches)(const Resource&);
        void (ILabyrinthMapNodeView::*show)(const Resource&);
    } Kinds[] = {
        {IsHeroToken, &ILabyrinthMapNodeView::SetupHeroTokenIcon},
        {[](const Resource& resource) { return resource.Id == ResourceIds::HardCurrency; },
         &ILabyrinthMapNodeView::SetupGemIcon},
        {IsAscensionToken, &ILabyrinthMapNodeView::SetupResourcesIcon},
    };
    // For each kind, only the first matching item in the table is considered. If it can't be
    // claimed, the next kind gets its turn, and the first success returns, so at most one prize is
    // shown.
    for (const auto& [matches, show] : Kinds) {
        const auto item = std::ranges::find_if(table->Items, [&](const LootTableItem& each) {
            // A group of random drops names no resource.
            return !each.ResourceId.empty() && matches(*_resourceFacade.Get(each.ResourceId).Blueprint);
        });
        if (item != table->Items.end() && IsClaimable(*item, &_mapNodeService, _mapNodeId))
            return (_view->*show)(*_resourceFacade.Get(item->ResourceId).Blueprint);
    }
}

// ---- taps

bool LabyrinthMapNodePresenter::AcceptsTaps() const {
    // The view is null before `Initialize` and after `Terminate`, so taps are refused then as
    // well.
    return _view && _currentState != MapNodeState::Locked && _labyrinthService.CurrentIslandId.Value() == _islandId;
}

Task<> LabyrinthMapNodePresenter::OnNodeClick() {
    if (!AcceptsTaps()) co_return;
    if (!HasPlaysLeft()) {
        co_await AwaitBehindSpinner(_mapNodeService.VerifyNoPlaysLeftAsync(_mapNodeId));
        // During the wait the view may have been terminated, the node locked or the island left,
        // so the earlier answer no longer counts.
        if (!AcceptsTaps()) co_return;
    }
    // Asked again because the wait may have changed the count: a node that had none left but has
    // one now goes on to combat, otherwise the reset dialog opens.
    if (HasPlaysLeft()) co_return GoToCombat(_mapNodeId);
    _globalStateService.CurrentDungeonIdState.Update(_mapNodeId);
    _view->ShowResetDailyLimitDialog();
}

void LabyrinthMapNodePresenter::GoToCombat(const std::string& dungeonId) {
    // The id is published before a dialog opens, as `ShowDungeonInfoDialog` is not given one.
    // Callers must make sure that the view is still set, for it is not checked here.
    _globalStateService.CurrentDungeonIdState.Update(dungeonId);
    if (_dungeonStoryDialogService.CheckIfAnyDialogMeetConditions(dungeonId))
        _view->ShowDungeonStoryDialog(dungeonId);
    else
        _view->ShowDungeonInfoDialog();
}

} // namespace Korvane::Client
