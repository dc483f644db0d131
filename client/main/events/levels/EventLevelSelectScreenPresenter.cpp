#include "client/main/events/levels/EventLevelSelectScreenPresenter.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/main/events/EventService.h"
#include "client/main/events/levels/EventLevelSelectScreenView.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/preparation/BattlePreparationScreenState.h"
#include "client/services/islands/IslandService.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/progression/Promotion.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include "client/widgets/messages/ExpiredEventPopup.h"
#include "common/lists/Lists.h"
#include <algorithm>

namespace Korvane::Client {

void EventLevelSelectScreenPresenter::Initialize(EventLevelSelectScreenView& view, const std::string& islandId,
                                                 const Guid& eventId) {
    _view = &view;
    _eventIsland = FindOrNull(_islandService.GetAll(), islandId, &Island::Id);
    if (!_eventIsland) throw InvalidOperationException("Do not exists island with id " + islandId);
    const auto blueprintId = _eventIsland->UnlockRequirement.value_or(UnlockRequirement()).EventId.value_or("");
    _eventInstance = _eventService.GetEventInstance(eventId);
    _eventBlueprint = _eventService.Get(blueprintId);
    if (!_eventInstance || !_eventBlueprint)
        throw InvalidOperationException("Do not exists event with id " + blueprintId);

    InitializeRequirements();
    view.Header().SetHeader(*_eventIsland);
    CreateLevels();
    CheckProgressBar();
    view.SetRemainingTimeText(_eventService.GetRemainingTime(*_eventInstance));
    SetFirstDungeonAsDefault();
}

void EventLevelSelectScreenPresenter::InitializeRequirements() {
    _view->Requirements().Initialize(_heroAssets.Load(),
                                     {.OnHeroClick = [this](const Guid& id) { OnHeroClickCallback(id); },
                                      .OnFindResource = [] { FindResourceDialogHandler().ShowAsync(); },
                                      .OnPlayerCombatantChanged = [this] { SetBattleButton(); }});
}

void EventLevelSelectScreenPresenter::OnHeroClickCallback(const Guid& characterId) const {
    _globalStateService.SelectedCharacterIdState.Update(characterId);
    _uiService.CreateAndShow(UiId::HeroScreen);
}

void EventLevelSelectScreenPresenter::CreateLevels() {
    auto ids = _eventIsland->MapNodeIds;
    std::ranges::sort(ids);
    for (int index = 0; index < std::ssize(ids); ++index) {
        const auto token = FindToken(*_dungeonService.Get(ids[index])->Blueprint);
        const bool isOpen = ResolveState(ids, index) == EventState::Active;
        auto& level = _view->Levels().CreateLevel(ids[index], [this](const auto& id) { OnDungeonSelected(id); });
        level.Set(token, false, isOpen ? std::optional(index) : std::nullopt);
        _eventLevelViews.emplace_back(level);
    }
}

/// A level is open if it is the first, or if it or the one before it has been won.
auto EventLevelSelectScreenPresenter::ResolveState(const std::vector<std::string>& sortedIds, int index) const
    -> EventState {
    const bool isOpen = index == 0 || GetResolved(sortedIds[index]) || GetResolved(sortedIds[index - 1]);
    return isOpen ? EventState::Active : EventState::Locked;
}

std::optional<LootTableItem> EventLevelSelectScreenPresenter::FindToken(const Dungeon& dungeon) const {
    if (!dungeon.Rewards.LootTable) return {};
    if (const auto table = _lootTableService.Get(dungeon.Rewards.LootTable->LootTableId))
        for (const auto& item : table->Items)
            if (item.ResourceId.contains("token_")) return item;
    return {};
}

std::shared_ptr<MapNodeResolved> EventLevelSelectScreenPresenter::GetResolved(const std::string& dungeonId) const {
    const auto node = _mapNodeService.Find(dungeonId);
    return node ? node->Resolved : nullptr;
}

void EventLevelSelectScreenPresenter::CheckProgressBar() const {
    const auto level =
        std::ranges::find_if(_eventLevelViews, [](auto& each) { return each->CurrentLootTableItem().has_value(); });
    if (level == _eventLevelViews.end()) return;
    const auto& tokenId = (*level)->CurrentLootTableItem()->ResourceId;
    for (const auto& hero : _characterService.GetHeroes()) {
        if (hero->Blueprint->HeroAttributes->TokenResourceId != tokenId) continue;
        const auto tokens = _resources.Get(tokenId);
        const bool isMaxStarred = hero->IsUnlocked() && _characterService.Promotion().IsAtMaxStars(*hero);
        return _view->Header().SetProgressBar(tokens.Blueprint->IconAssetPath, isMaxStarred, tokens.Amount(),
                                              isMaxStarred ? 0 : _characterService.GetTokensNeededToProgress(*hero));
    }
}

/// There is one, since the first level is always open.
void EventLevelSelectScreenPresenter::SetFirstDungeonAsDefault() {
    const auto furthest = std::find_if(_eventLevelViews.rbegin(), _eventLevelViews.rend(),
                                       [](const auto& each) { return each->IsInteractable(); });
    OnDungeonSelected((*furthest)->DungeonId());
    _view->Levels().UpdateContainer(**furthest);
}

void EventLevelSelectScreenPresenter::OnDungeonSelected(const std::string& dungeonId) {
    for (const auto& level : _eventLevelViews) level->SelectDungeon(level->DungeonId() == dungeonId);
    _dungeonModel = _dungeonService.Get(dungeonId);
    _view->SetLevelName(_dungeonModel->Blueprint->Name);

    const auto& results = _requiredRequirementMatchingHeroes =
        GetRequirementMatchingHeroes(*_dungeonModel, _characterService);
    if (results.size() > MaxRequirements)
        Log::Instance().Error("Dungeon " + dungeonId + " has  more than 4 requirements");
    _view->Requirements().Show(!results.empty());
    _view->Requirements().Reset();
    _view->Requirements().SetRequirements(results);
    SetBattleButton();
}

void EventLevelSelectScreenPresenter::SetBattleButton() const {
    CharacterModels heroes;
    for (const auto& required : _requiredRequirementMatchingHeroes) heroes.push_back(required.CharacterModel);
    _dungeonService.ValidateRequirements(*_dungeonModel, heroes);
    const auto resolved = GetResolved(_dungeonModel->Blueprint->Id);
    const bool reachedCap = _eventBlueprint->DungeonsAreCapped && resolved && resolved->Rating >= 1;
    _view->SetBattleButtonStatus(_dungeonModel->CanEnter() && !reachedCap, reachedCap);
}

void EventLevelSelectScreenPresenter::OnBattleCallback() {
    if (!_eventService.IsAvailable(*_eventInstance)) return ShowExpiredEventPopup(_uiService);
    _labyrinthService.SetCurrentIslandId(""); // also clears the island service's id, so it comes first
    _labyrinthService.IsOnExhibitionMode.Set(true);
    _islandService.CurrentIslandId = _eventIsland->Id;
    _globalStateService.CurrentDungeonIdState.Update(_dungeonModel->Blueprint->Id);
    _uiService.CreateAndShow(
        UiId::BattlePreparation,
        BattlePreparationScreenState{.DungeonId = _dungeonModel->Blueprint->Id, .EventEnd = _eventInstance->End});
}

} // namespace Korvane::Client
