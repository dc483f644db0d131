#include "client/main/events/levels/EventLevelSelectScreenPresenter.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/heroes/loot/LootTableService.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "client/heroes/progression/Promotion.h"
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/roster/ICharacterService.h"
#include "client/main/events/EventService.h"
#include "client/main/events/ExpiredEventPopup.h"
#include "client/main/events/levels/EventLevelSelectScreenView.h"
#include "client/map/islands/IslandService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/nodes/MapNodeService.h"
#include <algorithm>

namespace Korvane::Client {

void EventLevelSelectScreenPresenter::Initialize(EventLevelSelectScreenView& view, const std::string& islandId,
                                                 const Guid& eventId) {
    _view = &view;
    _eventIsland = _islandService.Get(islandId);
    const auto blueprintId = _eventIsland->UnlockRequirement.value_or(UnlockRequirement()).EventId.value_or("");
    _eventInstance = _eventService.GetEventInstance(eventId);
    _eventBlueprint = _eventService.Get(blueprintId);
    if (!_eventInstance || !_eventBlueprint)
        throw InvalidOperationException("Do not exists event with id " + blueprintId);

    InitializeRequirements();
    view.Header().SetHeader(*_eventIsland);
    CreateLevels();
    CheckProgressBar();
    view.SetRemainingTimeText(_eventInstance->End - _playerProfileService.LocalTime());
    SetFirstDungeonAsDefault();
}

void EventLevelSelectScreenPresenter::InitializeRequirements() {
    const auto openHero = [this](const Guid& characterId) {
        _globalStateService.SelectedCharacterIdState.Update(characterId);
        _uiService.CreateAndShow(UiId::HeroScreen);
    };
    _view->Requirements().Initialize(_heroAssets.Load(),
                                     {.OnHeroClick = openHero,
                                      .OnFindResource = [] { FindResourceDialogHandler().ShowAsync(); },
                                      .OnPlayerCombatantChanged = [this] { SetBattleButton(); }});
}

void EventLevelSelectScreenPresenter::CreateLevels() {
    auto ids = _eventIsland->MapNodeIds;
    std::ranges::sort(ids);
    for (int index = 0; index < std::ssize(ids); ++index) {
        const auto dungeon = _dungeonService.Get(ids[index]);
        const bool isOpen = index == 0 || GetResolved(ids[index]) || GetResolved(ids[index - 1]);
        const auto token = FindToken(*dungeon->Blueprint);
        auto& level = _view->Levels().CreateLevel();
        level.Initialize([this, dungeon] { OnDungeonSelected(dungeon); });
        level.SetReward(token);
        level.SetIndicator(isOpen ? std::optional(index) : std::nullopt);
        _levels.push_back({dungeon, token, level});
    }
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
    const auto level = std::ranges::find_if(_levels, [](const Level& each) { return each.Token.has_value(); });
    if (level == _levels.end()) return;
    for (const auto& hero : _characterService.GetHeroes()) {
        if (hero->Blueprint->HeroAttributes->TokenResourceId != level->Token->ResourceId) continue;
        const auto tokens = _resources.Get(level->Token->ResourceId);
        const bool isMaxStarred = hero->IsUnlocked() && _characterService.Promotion().IsAtMaxStars(*hero);
        return _view->Header().SetProgressBar(tokens.Blueprint->IconAssetPath, isMaxStarred, tokens.Amount(),
                                              isMaxStarred ? 0 : _characterService.GetTokensNeededToProgress(*hero));
    }
}

void EventLevelSelectScreenPresenter::SetFirstDungeonAsDefault() {
    const auto furthest =
        std::find_if(_levels.rbegin(), _levels.rend(), [](const Level& each) { return each.View->IsInteractable(); });
    if (furthest == _levels.rend()) return; // the first level is always open, so there are none
    OnDungeonSelected(furthest->Dungeon);
    _view->Levels().UpdateContainer(*furthest->View);
}

void EventLevelSelectScreenPresenter::OnDungeonSelected(const std::shared_ptr<DungeonModel>& dungeon) {
    for (const auto& level : _levels) level.View->SelectDungeon(level.Dungeon == dungeon);
    _dungeonModel = dungeon;
    _requiredHeroes = GetRequirementMatchingHeroes(*dungeon, _characterService);
    if (_requiredHeroes.size() > MaxRequirements)
        Log::Instance().Error("Dungeon " + dungeon->Blueprint->Id + " has  more than 4 requirements");
    _view->Requirements().SetRequirements(_requiredHeroes);
    SetBattleButton();
}

void EventLevelSelectScreenPresenter::SetBattleButton() const {
    CharacterModels heroes;
    for (const auto& required : _requiredHeroes) heroes.push_back(required.CharacterModel);
    _dungeonService.ValidateRequirements(*_dungeonModel, heroes);
    const auto resolved = GetResolved(_dungeonModel->Blueprint->Id);
    const bool reachedCap = _eventBlueprint->DungeonsAreCapped && resolved && resolved->Rating >= 1;
    _view->SetBattleButtonStatus(_dungeonModel->CanEnter() && !reachedCap, reachedCap);
}

void EventLevelSelectScreenPresenter::OnBattleCallback() {
    if (!_dungeonModel) return;
    if (!_eventService.IsAvailable(*_eventInstance)) return ShowExpiredEventPopup(_uiService);
    _labyrinthService.SetCurrentIslandId(""); // also clears the island service's id, so it comes first
    _labyrinthService.IsOnExhibitionMode.Set(true);
    _islandService.CurrentIslandId = _eventIsland->Id;
    _globalStateService.CurrentDungeonIdState.Update(_dungeonModel->Blueprint->Id);
    _uiService.CreateAndShow(UiId::BattlePreparation);
}

} // namespace Korvane::Client
