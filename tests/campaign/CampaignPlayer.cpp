#include "tests/campaign/CampaignPlayer.h"
#include "client/main/events/EventService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/islands/IslandService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "engine/ui/Graphic.h"
#include "tests/campaign/BattlePlayer.h"
#include "tests/campaign/Errands.h"
#include "tests/campaign/Roster.h"
#include "tests/client/TutorialPlayer.h"
#include <ranges>

namespace Korvane::Client {
using namespace std::chrono_literals;

static constexpr TimeSpan SittingTimes[] = {8h, 13h, 19h};
static constexpr double CameraSeconds = 1.5;
static constexpr int MaxDefeatsInADungeon = 8, MaxDaysOnAnIsland = 14;

static MapNodeService& Nodes() { return GetService<MapNodeService>(); }

static bool CanPayFor(const std::string& dungeonId) {
    const auto& cost = GetService<DungeonService>().Get(dungeonId)->Blueprint->Cost;
    return GetBalance(cost.ResourceId) >= cost.ResourceAmount;
}

static TimeSpan TimeOfDay() {
    const auto now = GetService<IPlayerProfileService>().LocalTime();
    return now - now.Date();
}

/// An event's island is open while the event runs and is not about to end.
static bool IsOpen(const Island& island) {
    if (island.Type != IslandType::Event) return true;
    const auto& events = GetService<EventService>();
    const auto run = events.GetEventInstance(*island.UnlockRequirement->EventId);
    return events.IsAvailable(*run) && events.GetRemainingTime(*run) > 1h;
}

CampaignPlayer::CampaignPlayer(TutorialTest& game, int seed) : _game(game) {
    game.clock.Advance(SittingTimes[0]);
    game.showsOffers = true;
    game.gateway.emplace(Sandbox::GatewayOptions{.seed = seed});
    game.StartTutorial(game.data, *game.gateway);
    TutorialPlayer(game).PlayToTheEnd();
}

std::vector<Island> CampaignPlayer::GetIslands() {
    std::vector<Island> islands;
    for (const auto& island : GetService<IIslandService>().GetAll()) islands.push_back(*island);
    std::ranges::stable_sort(islands, {}, &Island::Type);
    return islands;
}

IslandReport CampaignPlayer::WinIsland(const Island& island) {
    _report = {};
    RunErrands(_navigator);
    for (const auto& dungeonId : island.MapNodeIds)
        if (!Nodes().Get(dungeonId)->Resolved) WinDungeon(island, dungeonId);
    return _report;
}

void CampaignPlayer::WinDungeon(const Island& island, const std::string& dungeonId) {
    for (int defeats = 0; defeats < MaxDefeatsInADungeon; ++defeats) {
        GetReady(island, dungeonId);
        ++_report.battles;
        if (Fight(island, dungeonId)) return;
        ++_report.battlesLost;
        if (defeats > 0) FightAutomatically(); // the first defeat may have been bad luck
    }
    throw std::runtime_error(dungeonId + " is too hard.");
}

void CampaignPlayer::GetReady(const Island& island, const std::string& dungeonId) {
    if (!CanPayFor(dungeonId)) RunErrands(_navigator);
    while (!CanPayFor(dungeonId) || !IsOpen(island)) WaitForNextSitting();
    UpgradeHeroes(_navigator, dungeonId);
}

bool CampaignPlayer::Fight(const Island& island, const std::string& dungeonId) {
    if (island.Type == IslandType::Event) {
        _navigator.GoHome();
        _navigator.Open({UiId::EventSelectorScreen, {"Events"}});
        _navigator.Open({UiId::BattlePreparation, {island.Name, "GoButton", "BATTLE"}});
    } else {
        TapNode(dungeonId);
        _navigator.ReturnTo(UiId::DungeonInfoDialog); // through the story
        _navigator.Open({UiId::BattlePreparation, {"Start"}});
    }
    AssembleTeam(_navigator, ChooseTeam(dungeonId));
    _navigator.Tap("Ready");
    const bool isWon = PlayBattle(_navigator);
    _navigator.ReturnTo(UiId::MainScreen);
    if (isWon && !Nodes().Get(dungeonId)->Resolved) throw std::runtime_error("The win of " + dungeonId + " was lost.");
    return isWon;
}

void CampaignPlayer::FightAutomatically() {
    for (const auto& island : GetService<IIslandService>().GetCampaignIslands() | std::views::reverse)
        for (const auto& dungeonId : island->MapNodeIds | std::views::reverse) {
            const auto node = Nodes().Get(dungeonId);
            if (!node->CanAutoLoot() || !node->HasPlaysLeft() || !CanPayFor(dungeonId)) continue;
            TapNode(dungeonId);
            _navigator.Tap("AutoBattle");
            _report.automaticBattles += std::stoi(_navigator.Find("Count")->Get<Label>()->text);
            _navigator.Open({UiId::RewardsScreen, {"Fight"}});
            _navigator.ReturnTo(UiId::MainScreen);
        }
}

void CampaignPlayer::TravelTo(const std::string& islandId) {
    if (GetService<LabyrinthService>().CurrentIslandId.Value() == islandId) return;
    for (const auto* button : {"IslandMapButton", "HomeMapButton"})
        if (_navigator.Find(button)) _navigator.Tap(button);
    _game.Wait(CameraSeconds);
    _navigator.Tap(islandId);
    _game.Wait(CameraSeconds);
}

void CampaignPlayer::TapNode(const std::string& dungeonId) {
    TravelTo(Nodes().Get(dungeonId)->Blueprint->IslandId);
    _navigator.Tap(dungeonId);
}

void CampaignPlayer::WaitForNextSitting() {
    const auto next = std::ranges::upper_bound(SittingTimes, TimeOfDay());
    const bool isTomorrow = next == std::end(SittingTimes);
    _game.clock.Advance((isTomorrow ? 24h + SittingTimes[0] : *next) - TimeOfDay());
    _game.Wait(2);
    ++_report.sittings;
    _report.days += isTomorrow;
    if (_report.days > MaxDaysOnAnIsland) throw std::runtime_error("The island takes too many days.");
    RunErrands(_navigator);
}

void CampaignPlayer::VisitAllScreens() {
    WaitForNextSitting();
    _navigator.VisitAllRoutes();

    _navigator.Open({UiId::RewardsScreen, {"PlayButton", "meadow_01", "AutoBattle", "Fight"}}); // all of today's plays
    _navigator.ReturnTo(UiId::MainScreen);
    _navigator.Open({UiId::ResetDailyLimitDialog, {"meadow_01"}});
    _navigator.ReturnTo(UiId::MainScreen);
    _navigator.Open({UiId::CombatHybrid, {"meadow_02", "Start", "Ready"}});
    _navigator.Open({UiId::GenericDialog, {"Back"}});
    _navigator.Tap("Yes");
    _navigator.GoHome();
}

} // namespace Korvane::Client
