#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/islands/IslandService.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/nodes/MapNodeResolvedRepository.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/nodes/NodePlayableVerifierAdapter.h"
#include "common/data/Files.h"
#include "engine/scene/SceneObject.h"
#include "engine/stage/Camera.h"
#include "model/resources/Loot.h"
#include "tests/client/LateGateway.h"
#include "tests/client/PlaySession.h"

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;

struct MapTest : ServicesTest {};

TEST_F(MapTest, ReportsEachUnlockedIslandOnce) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_11")}};
    {
        PlaySession game(data, gateway);
        auto& map = GetService<LabyrinthService>();
        EXPECT_THAT(map.FindUnlockedIslands(), IsEmpty()); // the first island is not announced

        map.SetCurrentIslandId("meadow");
        EXPECT_EQ(GetService<IIslandService>().CurrentIslandId, "meadow");
        game.Win("meadow_12");
        EXPECT_THAT(map.FindUnlockedIslands(), ElementsAre("harbour"));
        map.AddAndSaveIslandUnlocked("harbour");
    }
    const PlaySession game(data, gateway);
    auto& map = GetService<LabyrinthService>();
    map.SetCurrentIslandId("meadow");
    EXPECT_THAT(map.FindUnlockedIslands(), IsEmpty());
}

TEST_F(MapTest, OpensIslandsByTheGamesTime) {
    const Sandbox::LocalGateway gateway;
    Game game(data, gateway);
    Island island;
    island.UnlockRequirement.emplace().DateTimeMustHavePassed = game.clock.UtcNow() - std::chrono::hours(1);
    const LateGateway late(std::chrono::hours(2)); // the device's date is corrected meanwhile
    const auto& islands = GetService<IIslandService>();
    EXPECT_TRUE(islands.IsAvailable(island));
    EXPECT_EQ(islands.GetCurrentEventStatus(island), UnlockStatus::Active);
}

TEST_F(MapTest, RemembersTheHomeIsland) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_11")}};
    {
        PlaySession game(data, gateway);
        auto& map = GetService<LabyrinthService>();
        EXPECT_EQ(map.GetExhibitionIslandId(), "meadow");

        game.Win("meadow_12");
        EXPECT_EQ(map.GetExhibitionIslandId(), "harbour"); // the last one that is open
        map.SetExhibitionIslandId("meadow");
    }
    const PlaySession game(data, gateway);
    auto& map = GetService<LabyrinthService>();
    EXPECT_EQ(map.GetExhibitionIslandId(), "meadow");
}

TEST_F(MapTest, RegistersAnIslandSceneWithItsCameraOff) {
    const Sandbox::LocalGateway gateway;
    PlaySession game(data, gateway);
    auto& map = GetService<LabyrinthService>();
    auto& scene = Engine::SceneObject::Make("Meadow");
    auto& root = Engine::SceneObject::Make("Root", scene);
    const auto& camera = Engine::SceneObject::Make("Camera", root).Add<Engine::Camera>();
    std::string loaded;
    const auto listening =
        map.IslandSceneLoaded.Subscribe([&](const std::string& id, const LabyrinthIslandContent& content) {
            loaded = id + content.RootGameObject->name;
        });

    map.AddLoadedIslandContent("meadow", scene);
    EXPECT_EQ(loaded, "meadowRoot");
    EXPECT_FALSE(camera.object().active());
    EXPECT_THROW(map.AddLoadedIslandContent("meadow", scene), ArgumentException);
    EXPECT_THAT(game.failures.Take(), testing::ElementsAre("No Island Configuration found on island scene. - meadow",
                                                           "Trying to add a already loaded island scene. - meadow"));
    map.ClearAllIslandContents();
    EXPECT_EQ(map.TryGetLoadedIslandContent("meadow"), nullptr);
}

TEST_F(MapTest, OpenedGateLetsThePlayerLootTheChest) {
    const TempFolder extra;
    ReplaceFile(extra.path / "node.json", R"([
        { "Id": "gate", "Type": "Gate", "IslandId": "meadow", "AdjacentMapNodeIds": ["meadow_01", "chest"] },
        { "Id": "chest", "Type": "Chest", "IslandId": "meadow", "AdjacentMapNodeIds": ["gate"] },
        { "Id": "meadow_01", "IslandId": "meadow", "AdjacentMapNodeIds": ["meadow_02", "gate"] }])");
    ReplaceFile(extra.path / "loottables.json",
                R"({ "Id": "loot_chest", "Items": [{ "Amount": [7], "Always": ["currency_hard"] }] })");
    const Sandbox::LocalGateway gateway{{.extraData = {extra.path}, .player = NewPlayer().Finished("meadow_01")}};
    PlaySession game(data, gateway);
    auto& nodes = GetService<MapNodeService>();
    const auto& playable = GetService<NodePlayableVerifierAdapter>();
    const auto hardCurrency = game.Has("currency_hard");
    EXPECT_FALSE(playable.IsNodePlayable("chest"));
    game.Await(nodes.Resolve("gate"));
    EXPECT_TRUE(playable.IsNodePlayable("chest"));
    game.Await(nodes.Resolve("chest"));
    EXPECT_TRUE(nodes.Get("chest")->Resolved);
    EXPECT_EQ(game.Has("currency_hard"), hardCurrency + 7);
}

TEST_F(MapTest, ResolvedRepositoryWorksOnTheServicesNodes) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    PlaySession game(data, gateway);
    const auto node = GetService<MapNodeService>().Get("meadow_01");
    MapNodeResolvedRepository repository(GetService<MapNodeService>());
    const auto records = game.Await(repository.GetByCriteriaAsync({.MapNodeIds = {"", "meadow_01", "meadow_02"}}));
    EXPECT_THAT(records, ElementsAre(node->Resolved));
    game.Await(repository.DeleteRangeAsync(records));
    EXPECT_FALSE(node->Resolved);
    const auto again = repository.DeleteAsync(records.at(0)); // the failure belongs to the task
    EXPECT_THROW(game.Await(again), ItemNotFoundException);
    game.Await(repository.CreateRangeAsync(records));
    EXPECT_EQ(node->Resolved, records.at(0));
}

TEST_F(MapTest, OffersTheRewardsOfAFirstVictoryOnce) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_02")}};
    PlaySession game(data, gateway);
    const auto claimable = [] {
        std::set<std::string> resources;
        for (const auto& item : GetAllItemsNested(*GetService<LootTableService>().Get("loot_meadow_03")))
            if (IsClaimable(item, &GetService<MapNodeService>(), "meadow_03")) resources.insert(item.ResourceId);
        return resources;
    };
    EXPECT_THAT(claimable(), AllOf(Contains("token_drubb"), Contains("token_bram")));
    game.Win("meadow_03");
    EXPECT_THAT(claimable(), AllOf(Not(Contains("token_drubb")), Contains("token_bram")));
}

} // namespace Korvane::Client
