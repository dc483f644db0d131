/*
 * Plays the campaign day by day through the game's own screens. WinIsland takes the unresolved
 * dungeons in order, and WinDungeon repeats GetReady and Fight until the dungeon is won, adding
 * automatic battles after later defeats. GetReady raises the cost by errands first and then by
 * letting days pass. The last entry of _victories belongs to the current day and takes its wins,
 * while WaitForNextDay adds the next entry. The gateway's rewrite hook stores the seed of each
 * started battle in _battleSeed, from where PlayBattle reads it.
 */
#include "tests/campaign/CampaignPlayer.h"
#include "client/foundation/scenes/ISceneService.h"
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
#include "tests/common/GameDataScope.h"
#include <ranges>

namespace Korvane::Client {
using namespace std::chrono_literals;

// The local hour at which WaitForNextDay lands.
static constexpr TimeSpan TimeOfDay = 8h;
// Time for the map's camera to come to rest; taps on pins and nodes would otherwise aim at moving
// targets.
static constexpr double CameraSeconds = 1.5;
// These limits turn a campaign that makes no progress into an exception instead of an endless
// loop.
static constexpr int MaxDefeatsInADungeon = 12, MaxDays = 40;

static MapNodeService& Nodes() { return GetService<MapNodeService>(); }

static bool CanPayFor(const std::string& dungeonId) {
    const auto& cost = GetService<DungeonService>().Get(dungeonId)->Blueprint->Cost;
    return App::Has(cost.ResourceId) >= cost.ResourceAmount;
}

/// Whether only some heroes may enter.
static bool IsForFew(const std::string& dungeonId) {
    return GetService<DungeonService>().Get(dungeonId)->Blueprint->EntryRequirementsIds.has_value();
}

/// An event's island is open while the event runs and is not about to end.
static bool IsOpen(const Island& island) {
    // Leaves early for other islands, since only an event's island is expected to have the EventId
    // that is dereferenced below.
    if (island.Type != IslandType::Event) return true;
    const auto& events = GetService<EventService>();
    const auto run = events.GetEventInstance(*island.UnlockRequirement->EventId);
    // The hour to spare keeps the event from ending in the middle of a battle.
    return events.IsAvailable(*run) && events.GetRemainingTime(*run) > 1h;
}

CampaignPlayer::CampaignPlayer(TutorialTest& game, int seed) : _game(game) {
    game.clock.Advance(TimeOfDay);
    // Set before the game starts, because App::Start reads it once.
    game.showsOffers = true;
    const GameDataScope gameData;
    game.gateway.emplace(Sandbox::GatewayOptions{.seed = seed});
    // Only listens: the body goes back unchanged. The hook keeps a pointer to this player, which
    // therefore has to live as long as the gateway can start battles.
    game.gateway->Rewrite("combat/start", [this](std::string body) {
        _battleSeed = int(boost::json::parse(body).at("Seed").as_int64());
        return body;
    });
    game.StartTutorial(game.data, *game.gateway);
    TutorialPlayer(game).PlayToTheEnd();
}

IslandReport CampaignPlayer::WinIsland(const Island& island) {
    IslandReport report;
    RunErrands(_navigator);
    for (const auto& dungeonId : island.MapNodeIds)
        if (!Nodes().Get(dungeonId)->Resolved) WinDungeon(island, dungeonId, report);
    // The list begins with one entry for the first day, so its size is the day's number: after two
    // calls of WaitForNextDay it is 3.
    report.lastDay = int(_victories.size());
    return report;
}

// A dungeon won at the third attempt adds 3 battles and 2 defeats to the report, with one round of
// automatic battles after the second defeat. The twelfth defeat ends in the exception.
void CampaignPlayer::WinDungeon(const Island& island, const std::string& dungeonId, IslandReport& report) {
    for (int defeats = 0; defeats < MaxDefeatsInADungeon; ++defeats) {
        GetReady(dungeonId);
        ++report.battles;
        if (Fight(island, dungeonId)) return;
        ++report.battlesLost;
        if (defeats > 0) FightAutomatically(); // the first defeat may have been bad luck
    }
    throw std::runtime_error(dungeonId + " is too hard.");
}

// Errands may bring in the cost on the same day, so they come before any waiting. The loop checks
// again after the quests, because their battles spend resources too. Upgrades come last, when
// everything has been collected.
void CampaignPlayer::GetReady(const std::string& dungeonId) {
    if (!CanPayFor(dungeonId)) RunErrands(_navigator);
    while (!CanPayFor(dungeonId)) {
        WaitForNextDay();
        PlayQuests();
    }
    UpgradeHeroes(_navigator, dungeonId);
}

// Starts from any screen and ends on the main screen. An event's battle is reached through the
// event list, a campaign battle through its node on the map.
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
    const bool isWon = PlayBattle(_navigator, _battleSeed);
    _navigator.ReturnTo(UiId::MainScreen);
    // Makes sure that the victory shown on screen has also reached the map.
    if (isWon && !Nodes().Get(dungeonId)->Resolved) throw std::runtime_error("The win of " + dungeonId + " was lost.");
    // Adds 1 for a win and 0 for a defeat.
    _victories.back() += isWon;
    return isWon;
}

// Calls Fight directly instead of WinDungeon, which would lead back here through GetReady.
void CampaignPlayer::PlayQuests() {
    static constexpr int battles = 2; // of each kind
    int won = 0;
    for (const auto& island : GetService<IIslandService>().GetAll())
        for (const auto& dungeonId : island->MapNodeIds) {
            // Passes over dungeons that are already won, closed, too expensive or restricted to
            // some heroes, and all of them once two battles are won.
            if (won == battles || island->Type != IslandType::Event || !IsOpen(*island) || !CanPayFor(dungeonId) ||
                Nodes().Get(dungeonId)->Resolved || IsForFew(dungeonId))
                continue;
            // A defeat ends the round at once, including the automatic battles below.
            if (!Fight(*island, dungeonId)) return;
            ++won;
        }
    FightAutomatically(battles);
}

// Goes backwards through islands and dungeons, so the furthest come first, and uses battles as
// what is left to fight. If 2 are left and the dialog offers 5, three taps on Fewer bring it to 2,
// and the remaining dungeons are passed over.
void CampaignPlayer::FightAutomatically(int battles) {
    for (const auto& island : GetService<IIslandService>().GetCampaignIslands() | std::views::reverse)
        for (const auto& dungeonId : island->MapNodeIds | std::views::reverse) {
            const auto node = Nodes().Get(dungeonId);
            if (battles == 0 || !node->CanAutoLoot() || !node->HasPlaysLeft() || !CanPayFor(dungeonId)) continue;
            TapNode(dungeonId);
            _navigator.Tap("AutoBattle");
            const auto count = [&] { return std::stoi(_navigator.Find("Count")->Get<Label>()->text); };
            while (count() > battles) _navigator.Tap("Fewer");
            // The count is read while its dialog is still open, before Fight is tapped. Automatic
            // battles all count as victories.
            battles -= count();
            _victories.back() += count();
            _navigator.Open({UiId::RewardsScreen, {"Fight"}});
            _navigator.ReturnTo(UiId::MainScreen);
        }
}

void CampaignPlayer::TravelTo(const std::string& islandId) {
    if (GetService<LabyrinthService>().CurrentIslandId.Value() == islandId) return;
    // Taps whichever of the two buttons is there, in this order, to get to the map with the
    // islands' pins.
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

void CampaignPlayer::WaitForNextDay() {
    const auto now = GetService<IPlayerProfileService>().LocalTime();
    // At 21:30 this adds 10.5 hours: 24 and 8 hours from midnight, less the 21.5 that have passed.
    _game.clock.Advance(now.Date() + 24h + TimeOfDay - now);
    GetService<ISceneService>().LoadScene(SceneNames::Main); // the day's events are read when the hub opens
    _game.Wait(CameraSeconds);
    _navigator.ReturnTo(UiId::MainScreen);
    // Checked before the new day is added, so 40 days can be played and the step to the next one
    // throws.
    if (_victories.size() == MaxDays) throw std::runtime_error("The campaign takes too many days.");
    _victories.push_back(0);
    RunErrands(_navigator);
}

// Begins with a new day, so that meadow_01 has plays left for the automatic battles below.
void CampaignPlayer::VisitAllScreens() {
    WaitForNextDay();
    TravelTo("meadow");
    _navigator.GoHome();
    _navigator.VisitAllRoutes();

    _navigator.Open({UiId::RewardsScreen, {"PlayButton", "meadow_01", "AutoBattle", "Fight"}}); // all of today's plays
    _navigator.ReturnTo(UiId::MainScreen);
    // With no plays left, the same node now opens this dialog instead of the dungeon's own.
    _navigator.Open({UiId::ResetDailyLimitDialog, {"meadow_01"}});
    _navigator.ReturnTo(UiId::MainScreen);
    // The leader's skill can't fell two enemies, so the first wave waits for the player.
    _navigator.Open({UiId::CombatHybrid, {"meadow_03", "Start", "Ready"}});
    // Leaves the battle unfought by way of its confirmation.
    _navigator.Open({UiId::GenericDialog, {"Back"}});
    _navigator.Tap("Yes");
    _navigator.GoHome();
}

} // namespace Korvane::Client
