#include "client/combat/Install.h"
#include "client/combat/scene/EnvironmentPresentation.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/presentation/Install.h"
#include "engine/assets/Content.h"
#include "sandbox/GameData.h"
#include "tests/client/ScreensTest.h"

namespace Korvane::Client {
using testing::ElementsAre, testing::IsEmpty, testing::HasSubstr;

/// The battle scene's spawn points in the game's real environments.
struct EnvironmentTest : ScreensTest {
    EnvironmentTest() {
        RegisterPresentation();
        RegisterCombat();
        Copy(Content::Get().Template("resources/Timekeeper")).MakePersistent();
    }

    EnvironmentLoader loader{container.Get<ISceneService>()};
    Ref<DungeonSettings> battle;
    std::optional<EnvironmentPresentation> environment;

    void Load(std::vector<std::string> environmentIds) {
        battle = Copy(*Content::Get().Template("scenes/CombatHybrid").Find("Dungeon")).Get<DungeonSettings>();
        environment.emplace(loader, battle);
        const auto loading = loader.LoadAsync(std::move(environmentIds));
        for (int i = 0; i < 20 && !loading.done(); ++i) Frame();
        loading.Result();
    }
    std::vector<std::string> Environments(bool hiddenToo = false) {
        std::vector<std::string> names;
        for (const auto& each : world.FindAll<EnvironmentSettings>(hiddenToo)) names.push_back(each->object().name);
        return names;
    }
};

TEST_F(EnvironmentTest, ShowsOnlyTheCurrentWavesEnvironment) {
    Model::Dungeon dungeon;
    dungeon.Waves = {{.Index = 3, .AssetId = "Attic"},
                     {.Index = 0, .AssetId = "Meadow"},
                     {.Index = 1, .AssetId = "SockShore"},
                     {.Index = 2, .AssetId = "Meadow"}};
    Load(GetDungeonEnvironments(dungeon));
    EXPECT_THAT(Environments(), IsEmpty());
    EXPECT_THAT(Environments(true), ElementsAre("Meadow", "SockShore", "Attic"));

    for (const auto* id : {"Meadow", "SockShore", "Meadow", "Attic", "Attic"}) {
        environment->SetRoom(id);
        EXPECT_THAT(Environments(), ElementsAre(id));
        EXPECT_EQ(world.ActiveScene().name, id);
        EXPECT_EQ(Camera::Main(), battle->CombatCamera);
    }
    try {
        environment->SetRoom("Cellar");
        ADD_FAILURE() << "it is not loaded";
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Environment scene not found! Environment: Cellar");
    }
    EXPECT_THAT(Environments(), ElementsAre("Attic"));
}

TEST_F(EnvironmentTest, EveryDungeonsEnvironmentLoads) {
    std::set<std::string> all;
    for (const auto& dungeon : Sandbox::LoadGameData("sandbox/data")->Dungeons.GetAll())
        for (const auto& id : GetDungeonEnvironments(*dungeon)) all.insert(id);
    Load({all.begin(), all.end()});
    for (const auto& place : battle->PlayerSpawnPoints->SpawnPoints)
        Copy(Content::Get().Template("gallery/cast/Fighter"), place);
    for (const auto& place : battle->EnemySpawnPoints->SpawnPoints)
        Copy(Content::Get().Template("gallery/cast/EnemyFighter"), place);
    for (const auto& id : all) {
        environment->SetRoom(id);
        Wait(1);
        Picture("environment-" + id);
    }
}

TEST_F(EnvironmentTest, LoadReplacesThePreviousEnvironments) {
    Load({"Meadow", "Harbour"});
    Load({"Harbour"});
    EXPECT_THAT(Environments(true), ElementsAre("Harbour"));
}

TEST_F(EnvironmentTest, FailedLoadUnloadsAllEnvironments) {
    Load({"Harbour"});
    EXPECT_THROW(Load({"Meadow", "Nowhere"}), NullReferenceException);
    EXPECT_THROW(Load({"Meadow", ""}), ArgumentException);
    Frame();
    EXPECT_THAT(Environments(true), IsEmpty());
    EXPECT_THROW(environment->SetRoom("Harbour"), KeyNotFoundException);
}

TEST_F(EnvironmentTest, LeavingTheSceneCancelsLoading) {
    Write("scenes/Elsewhere", "{}");
    for (const int frames : {0, 1, 2, 3}) { // leave after this many frames of loading
        const auto loading = loader.LoadAsync({"Meadow", "Harbour", "Attic"});
        for (int i = 0; i < frames; ++i) Frame();
        container.Get<ISceneService>().LoadScene("Elsewhere");
        Wait(0.3);
        EXPECT_THAT(Environments(true), IsEmpty()) << frames;
        EXPECT_THROW(loading.Result(), Cancelled);
    }
}

TEST_F(EnvironmentTest, SpawnPointsAreResetAfterTheRun) {
    Load({"Meadow", "Attic"});
    environment->SetRoom("Meadow");
    const auto& first = *battle->PlayerSpawnPoints->SpawnPoints.at(0);
    const vec3 home = first.WorldPosition();
    const auto gone = [&] { return first.WorldPosition().x - home.x; };

    environment->RunPlayerSpawnPoints();
    Wait(1);
    EXPECT_GT(gone(), 2);
    Wait(1.1);
    EXPECT_EQ(first.WorldPosition(), home);

    environment->RunPlayerSpawnPoints();
    Wait(1);
    environment->SetRoom("Attic");
    EXPECT_EQ(first.WorldPosition(), home);

    environment->RunPlayerSpawnPoints();
    Wait(1);
    Write("scenes/Elsewhere", "{}");
    container.Get<ISceneService>().LoadScene("Elsewhere");
    Wait(2);
}

} // namespace Korvane::Client
