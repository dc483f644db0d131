#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/map/labyrinth/layout/LabyrinthLoader.h"
#include "client/services/islands/IslandService.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/data/Files.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Atmosphere.h"
#include "engine/ui/Graphic.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/map/labyrinth/MapSession.h"
#include <set>

namespace Korvane::Client {
using Sandbox::LocalGateway, Sandbox::NewPlayer;
using testing::ElementsAre, testing::UnorderedElementsAre;

struct LabyrinthTest : ServicesTest {};

/// "hidden", "locked", "playable", or its number of stars.
static std::string LookOf(MapSession& game, const std::string& nodeId) {
    if (!game.IsShown(nodeId + "/Body")) return "hidden";
    if (game.IsShown(nodeId + "/Lock")) return "locked";
    if (game.IsShown(nodeId + "/Playable")) return "playable";
    return std::to_string(std::ranges::count_if(std::array{"/Star1", "/Star2", "/Star3"},
                                                [&](auto star) { return game.IsShown(nodeId + star); }));
}

/// "hidden", "dotted" or "filled", by what its shader is given.
static std::string RoadLook(const std::string& from, const std::string& to) {
    for (const auto& path : World::Get().FindAll<LabyrinthPathView>()) {
        if (path->CurrentId != from || path->NextId != to) continue;
        const float range = path->object().Find("Path")->Get<Renderer>()->material().floats["_Range"];
        return range == 0 ? "hidden" : range < 1 ? "dotted" : "filled";
    }
    return "missing";
}

static bool AvatarStandsOn(MapSession& game, const std::string& nodeId) {
    const auto avatar = game.Find("NodePlayerAvatarPrefab");
    return avatar && glm::distance(avatar->WorldPosition(), game.Object(nodeId).WorldPosition()) < 3.1f;
}

static bool IsMooredAt(MapSession& game, const std::string& islandId) {
    const auto& boat = game.Object("LabyrinthBoat");
    const auto layout = game.Await(GetService<ILabyrinthLoader>().LoadLabyrinthNodes<LabyrinthMapNodesConfiguration>(
        islandId, GetService<IIslandService>().Get(islandId)->AssetsId));
    return boat.parent()->name == islandId && glm::distance(boat.position, layout->boatFinalPosition->position) < 0.1f;
}

/// Goes from a tapped node through its dialog and its battle, until the hub is back.
static void PlayThroughBattle(MapSession& game) {
    game.See("Behind the Bakery");
    game.TapAndWait("Start");
    game.TapAndWait("Ready");
    const HandPlayer hand{game};
    hand.PlayToTheEnd();
    hand.LeaveEndScreens();
    game.WaitUntil("the hub is back", [] { return App::IsOpen(UiId::MainScreen); });
}

TEST_F(LabyrinthTest, NewPlayerWinsTheFirstPlaceAndTheRoadGrowsOn) {
    const LocalGateway gateway{{.seed = 1}};
    MapSession game(data, gateway);
    game.TapAndWait("HomeMapButton");
    game.See("NEW");
    game.TapAndWait("meadow");
    EXPECT_TRUE(game.IsAimedAt(game.world.FindByTag("FirstDungeon")->name));
    EXPECT_EQ(LookOf(game, "meadow_01"), "playable");
    EXPECT_EQ(LookOf(game, "meadow_02"), "locked");
    EXPECT_EQ(RoadLook("meadow_01", "meadow_02"), "dotted");

    game.TapAndWait("meadow_01");
    PlayThroughBattle(game);
    game.Wait(1);
    EXPECT_TRUE(game.IsAimedAt("meadow_01"));
    EXPECT_TRUE(AvatarStandsOn(game, "meadow_01"));
    EXPECT_EQ(LookOf(game, "meadow_01"), "hidden");

    game.WaitUntil("the nodes pop up", [&] { return LookOf(game, "meadow_01") != "hidden"; });
    EXPECT_TRUE(game.IsAimedAt("meadow_02"));
    EXPECT_EQ(LookOf(game, "meadow_01"), "0");
    EXPECT_EQ(LookOf(game, "meadow_02"), "locked");
    game.Wait(game.Arrival);
    EXPECT_EQ(LookOf(game, "meadow_01"),
              std::to_string(GetService<MapNodeService>().Get("meadow_01")->Resolved->Rating));
    EXPECT_EQ(LookOf(game, "meadow_02"), "playable");
    EXPECT_EQ(RoadLook("meadow_01", "meadow_02"), "filled");
    EXPECT_EQ(RoadLook("meadow_02", "meadow_03"), "dotted");
    EXPECT_EQ(RoadLook("meadow_03", "meadow_04"), "hidden");
}

TEST_F(LabyrinthTest, ShortCutOpensTwoPlacesAndADefeatMovesNothing) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_03", 2)}};
    MapSession game(data, gateway);
    game.TapAndWait("PlayButton");
    const float islandFog = Atmosphere::Get().fogEnd;
    game.ReturnFromBattle("meadow_04", true);
    EXPECT_EQ(Atmosphere::Get().fogEnd, islandFog);
    game.Wait(6);
    EXPECT_TRUE(game.IsAimedAt("meadow_05"));
    std::vector<std::string> looks;
    for (const auto* id : {"meadow_03", "meadow_04", "meadow_05", "meadow_06", "meadow_07"})
        looks.push_back(LookOf(game, id));
    EXPECT_THAT(looks, ElementsAre("2", "3", "playable", "playable", "locked"));
    EXPECT_EQ(RoadLook("meadow_04", "meadow_06"), "filled");

    game.ReturnFromBattle("meadow_06", false);
    const vec3 start = game.CameraPosition();
    game.WaitUntil("the nodes pop up", [&] { return LookOf(game, "meadow_06") != "hidden"; });
    EXPECT_EQ(LookOf(game, "meadow_06"), "playable"); // it does not open a second time
    game.Wait(4);
    EXPECT_EQ(game.CameraPosition(), start);
    EXPECT_TRUE(game.IsAimedAt("meadow_06"));
    EXPECT_TRUE(AvatarStandsOn(game, "meadow_06"));

    game.ReturnFromBattle("harbour_01", false); // names no node of this island
    EXPECT_TRUE(AvatarStandsOn(game, "meadow_04"));
}

TEST_F(LabyrinthTest, NewIslandOpensWithoutTakingInputAndIsHomeOnceItsPinIsTapped) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_11")}};
    {
        MapSession game(data, gateway);
        game.TapAndWait("meadow"); // in the home view
        game.ReturnFromBattle("meadow_12", true);
        ASSERT_TRUE(game.Map().IsUnlockIslandAnimation);
        EXPECT_FALSE(game.Sees("IslandMapButton"));
        game.Wait(1.2);
        const vec3 before = game.CameraPosition();
        game.DragFrom({900, 500}, {300, 0});
        EXPECT_EQ(game.CameraPosition(), before);

        game.WaitFor("Fireworks");
        EXPECT_TRUE(game.LooksAt("harbour"));
        game.WaitUntil("the nodes pop up", [&] { return LookOf(game, "harbour_01") == "playable"; });
        game.Wait(1.8);
        game.TapAt(game.ScreenCenter(game.Object("harbour_01")));
        ASSERT_TRUE(game.Map().IsUnlockIslandAnimation);
        game.WaitUntil("the sequence ends", [&] { return !game.Map().IsUnlockIslandAnimation; }, 3);
        game.Wait(1);
        EXPECT_EQ(game.Topmost(), UiId::MainScreen);
        EXPECT_EQ(game.CurrentIsland(), "harbour");
        EXPECT_FALSE(game.Sees("Fireworks"));
        EXPECT_TRUE(game.IsAimedAt("harbour_01"));
        EXPECT_TRUE(AvatarStandsOn(game, "harbour_01"));
        EXPECT_TRUE(IsMooredAt(game, "harbour"));
        EXPECT_EQ(RoadLook("harbour_01", "harbour_02"), "dotted");
        EXPECT_EQ(RoadLook("harbour_02", "harbour_03"), "hidden");

        game.TapAndWait("IslandHomeButton");
        game.See("ONWARD");
        game.TapAndWait("HomeMapButton");
        game.See("36/36");
        EXPECT_EQ(RoadLook("meadow", "harbour"), "dotted");
        EXPECT_EQ(RoadLook("harbour", "toast"), "hidden");
        EXPECT_EQ(game.Map().GetExhibitionIslandId(), "meadow");
        game.TapAt(game.ScreenCenter(game.Object("harbour/TravelButton")));
        EXPECT_EQ(game.CurrentIsland(), "harbour");
        EXPECT_EQ(game.Map().GetExhibitionIslandId(), "harbour");
        game.Wait(game.Arrival);
        game.TapAndWait("IslandHomeButton");
        EXPECT_TRUE(game.LooksAt("harbour"));
    }
    MapSession game(data, gateway);
    EXPECT_TRUE(game.LooksAt("harbour"));
    EXPECT_TRUE(IsMooredAt(game, "harbour"));
    EXPECT_FALSE(game.Sees("ONWARD"));
    game.TapAndWait("HomeMapButton");
    game.TapAndWait("meadow");
    EXPECT_TRUE(IsMooredAt(game, "meadow"));
    game.See("ONWARD");
}

TEST_F(LabyrinthTest, TwoNewIslandsOpenOneAfterTheOther) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_11")}};
    MapSession game(data, gateway);
    game.TapAndWait("meadow");
    game.Win("harbour_12");
    game.ReturnFromBattle("meadow_12", true);
    for (const auto* islandId : {"harbour", "toast"}) {
        game.WaitUntil(islandId, [&] { return game.CurrentIsland() == islandId; }, 12);
        EXPECT_TRUE(game.Map().IsUnlockIslandAnimation && game.Sees("Fireworks")) << islandId;
    }
    game.Wait(8);
    game.See("IslandMapButton");
    EXPECT_TRUE(game.IsAimedAt("toast_01"));
    EXPECT_TRUE(AvatarStandsOn(game, "toast_01"));
    EXPECT_TRUE(IsMooredAt(game, "toast"));
}

TEST_F(LabyrinthTest, InterruptedUnlockIsNotPlayedAgain) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_11")}};
    {
        MapSession game(data, gateway);
        game.TapAndWait("meadow");
        game.ReturnFromBattle("meadow_12", true);
        ASSERT_TRUE(game.Map().IsUnlockIslandAnimation);
        EXPECT_THAT(ReadFile(data.path / "LabyrinthIslandUnlockedData").value(), testing::HasSubstr("harbour"));
    }
    MapSession game(data, gateway);
    game.TapAndWait("PlayButton");
    game.ReturnFromBattle("meadow_12", true);
    EXPECT_FALSE(game.Map().IsUnlockIslandAnimation);
}

TEST_F(LabyrinthTest, LockedPlacesDoNothingAndUnbuiltOnesSayComingSoon) {
    const LocalGateway gateway;
    MapSession game(data, gateway);
    game.TapAndWait("HomeMapButton");
    game.TapAndWait("harbour");
    EXPECT_EQ(game.CurrentIsland(), "");
    for (const auto* button : {"ArenaButton", "RaidBossButton"}) {
        EXPECT_FALSE(game.Sees("Coming soon"));
        game.Tap(button);
        game.Wait(0.5);
        game.See("Coming soon");
        game.Wait(2);
    }
    game.TapAndWait("TravelButton");
    game.TapAndWait("meadow_02");
    EXPECT_EQ(game.Topmost(), UiId::MainScreen);
}

TEST_F(LabyrinthTest, UsedUpNodeOffersAResetUntilMidnight) {
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_02")}};
    MapSession game(data, gateway);
    auto& ui = GetService<IUiService>();
    game.TapAndWait("PlayButton");
    game.Await(GetService<MapNodeService>().QuickLootAsync("meadow_02", 5));
    game.Wait(game.Arrival);
    EXPECT_EQ(game.Object("meadow_02/Plays").Get<Label>()->text, "0");
    EXPECT_EQ(LookOf(game, "meadow_02"), "3");
    game.TapAndWait("meadow_02");
    EXPECT_EQ(game.Topmost(), UiId::ResetDailyLimitDialog);
    ui.CloseUntilRoot();
    game.Wait(1);

    game.clock.Advance(std::chrono::hours(24));
    game.TapAndWait("meadow_02");
    EXPECT_EQ(game.Topmost(), UiId::DungeonInfoDialog);
    EXPECT_EQ(GetService<GlobalStateService>().CurrentDungeonIdState.Get(), "meadow_02");
    ui.CloseCurrent();
    game.Wait(1);
    EXPECT_EQ(game.Topmost(), UiId::MainScreen);
    EXPECT_EQ(game.Object("meadow_02/Plays").Get<Label>()->text, "5");
    EXPECT_EQ(LookOf(game, "harbour_01"), "hidden");
}

TEST_F(LabyrinthTest, OpenNodesShowTheBestPrizeThatIsLeft) {
    const TempFolder extra;
    ReplaceFile(extra.path / "loottables.json", R"([
        { "Id": "loot_meadow_05", "Items": [{ "Amount": [1], "Always": ["ascension_color_red", "currency_hard"] }] },
        { "Id": "loot_meadow_04", "Items": [{ "Amount": [1], "Always": ["item_xp_potion"] }] }])");
    const LocalGateway gateway{{.extraData = {extra.path}, .player = NewPlayer().Level(20).Finished("meadow_04")}};
    MapSession game(data, gateway);
    game.TapAndWait("PlayButton");
    std::vector<std::string> prizes;
    for (const std::string id : {"meadow_03", "meadow_04", "meadow_05", "meadow_06", "meadow_07"}) {
        const auto items = game.Object(id + "/Item").children();
        prizes.push_back(items.empty() || !game.IsShown(id + "/Float") ? "" : items[0].name);
    }
    EXPECT_THAT(prizes, ElementsAre("NodeResourcePrefab", "", "NodeGemPrefab", "NodeHeroTokenPrefab", ""));
}

TEST_F(LabyrinthTest, ComesUpWithDamagedFiles) {
    for (const auto* file : {"LabyrinthIslandUnlockedData", "LabyrinthNodesUnlockedData", "Home_Island"})
        ReplaceFile(data.path / file, R"({"ItemsUnlocked": [1, )");
    const LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("harbour_01")}};
    MapSession game(data, gateway);
    game.TapAndWait("PlayButton");
    EXPECT_EQ(LookOf(game, "harbour_02"), "playable");
}

TEST_F(LabyrinthTest, SkipsWhatTheLayoutsLackAndShowsAGateLocked) {
    LocalGateway gateway{{.player = NewPlayer().Level(20).Finished("meadow_11")}};
    const auto replace = [&](const char* path, std::vector<std::pair<std::string, std::string>> changes) {
        gateway.Rewrite(path, [changes](std::string body) {
            for (const auto& [from, to] : changes)
                if (const auto at = body.find(from); at != body.npos) body.replace(at, from.size(), to);
            return body;
        });
    };
    replace("islands", {{R"("Id":"harbour")", R"("Id":"atoll")"}, {R"("meadow_03",)", R"("meadow_03","toast_01",)"}});
    replace("node", {{R"("Type":"Dungeon")", R"("Type":"Gate")"}});
    MapSession game(data, gateway);
    const auto errors = UnorderedElementsAre("No node found for atoll in LabyrinthMapNodesConfiguration.",
                                             "No node found for toast_01 in LabyrinthNodesConfiguration of toast.");
    EXPECT_THAT(game.failures.Take(), errors);
    game.TapAndWait("PlayButton");
    EXPECT_EQ(LookOf(game, "meadow_01"), "locked");
    EXPECT_EQ(LookOf(game, "meadow_04"), "3");

    game.ReturnFromBattle("meadow_12", true); // opens the island that has no pin
    EXPECT_THAT(game.failures.Take(), errors);
    EXPECT_FALSE(game.Map().IsUnlockIslandAnimation);
    game.Wait(4);
    EXPECT_TRUE(IsMooredAt(game, "meadow"));
    game.TapAndWait("IslandHomeButton");
    EXPECT_TRUE(game.LooksAt("meadow"));
}

TEST_F(LabyrinthTest, BattleBegunWhileAnIslandLoadsHasNoIsland) {
    const LocalGateway gateway;
    MapSession game(data, gateway);
    for (int framesOfLoading = 0; framesOfLoading < 6; ++framesOfLoading) {
        ASSERT_FALSE(game.Map().TryGetLoadedIslandContent("pillow"));
        game.Map().CameraMoved({{-2e3, 0, -2e3}, {-2e3, 0, 2e3}, {2e3, 0, 2e3}, {2e3, 0, -2e3}});
        for (int i = 0; i < framesOfLoading; ++i) game.Frame();
        GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
        game.LeaveFor(SceneNames::CombatHybrid);
        game.Wait(1);
        EXPECT_THAT(game.world.FindAll<IslandSettings>(), testing::IsEmpty());
        EXPECT_EQ(game.SubscribedMapEvents(), 0);
        game.ReturnFromBattle("meadow_01", false);
    }
}

TEST_F(LabyrinthTest, LayoutsHoldEveryIslandNodeAndRoadOfTheGameData) {
    const LocalGateway gateway;
    MapSession game(data, gateway);
    auto& loader = GetService<ILabyrinthLoader>();
    const auto pins = game.Await(loader.LoadLabyrinthNodes<LabyrinthNodesConfiguration>("MainPins", "Main_Labyrinth"));
    const auto islands = GetService<IIslandService>().GetCampaignIslands();
    ASSERT_EQ(pins->nodes.size(), islands.size());
    for (const auto& island : islands) {
        EXPECT_TRUE(pins->Find(island->Id)) << island->Id;
        const auto layout =
            game.Await(loader.LoadLabyrinthNodes<LabyrinthMapNodesConfiguration>(island->Id, island->AssetsId));
        ASSERT_EQ(layout->nodes.size(), island->MapNodeIds.size());
        std::set<std::string> roads, neighbours;
        for (const auto& node : GetService<MapNodeService>().GetRange(island->MapNodeIds)) {
            const auto& id = node->Blueprint->Id;
            for (const auto& other : node->Blueprint->AdjacentMapNodeIds)
                if (id < other) neighbours.insert(id + " to " + other);
            const auto* place = layout->Find(id);
            ASSERT_TRUE(place) << id;
            for (const auto& road : place->PathsToNextNode) {
                roads.insert(id + " to " + road->NextId);
                const vec3 end = road->object().Find("End")->WorldPosition();
                EXPECT_LT(glm::distance(end, layout->Find(road->NextId)->Position->WorldPosition()), 1) << id;
            }
        }
        EXPECT_EQ(roads, neighbours);
    }
}

TEST_F(LabyrinthTest, TheSunSleepsUntilTheStoryIsOver) {
    for (const bool isOver : {false, true}) {
        const TempFolder save;
        const LocalGateway gateway{{.player = NewPlayer().Finished(isOver ? "breakfast_01" : "pillow_12")}};
        MapSession game{save, gateway};
        EXPECT_EQ(game.IsShown("Sun/Asleep"), !isOver);
        EXPECT_EQ(game.IsShown("Sun/Awake"), isOver);
        EXPECT_TRUE(game.IsShown("Cook/Bram"));
        game.TapAndWait("PlayButton");
        EXPECT_FALSE(game.IsShown("Cook/Bram")) << "The avatar is there, and is Bram as well.";
    }
}

TEST_F(LabyrinthTest, ThiefIsNotSeenBeforeHisIslandIsOpen) {
    for (const bool isOpen : {false, true}) {
        const TempFolder save;
        const LocalGateway gateway{{.player = NewPlayer().Finished(isOpen ? "pillow_12" : "pillow_11")}};
        MapSession game{save, gateway};
        game.WaitUntil("the last island is loaded", [&] { return game.Map().TryGetLoadedIslandContent("breakfast"); });
        EXPECT_TRUE(game.IsShown("Sun/Asleep"));
        EXPECT_EQ(game.IsShown("Sun/Asleep/Baron"), isOpen);
    }
}

TEST_F(LabyrinthTest, NewLevelIsCelebratedRightAfterTheStars) {
    const LocalGateway gateway{
        {.player = NewPlayer().Level(2).Finished("meadow_03").Has("collectable_player_xp", 135)}};
    MapSession game{data, gateway};
    game.TapAndWait("PlayButton");
    game.ReturnFromBattle("meadow_04", true);
    game.WaitFor(UiId::StarCounterOverlay);
    game.WaitUntil("the stars have flown", [] { return !App::IsOpen(UiId::StarCounterOverlay); }, 2.5);
    game.WaitUntil("the level-up dialog opens", [] { return App::IsOpen(UiId::PlayerLevelUp); }, 0.5);
}

} // namespace Korvane::Client
