/*
 * Checks how client state is held, announced, cached and stored. The cases cover state that throws
 * while unset, values that notify on a real change, a service that turns repository items into
 * models by id, and records saved as files. Each case builds its own objects; the last one points
 * the data folder at a temporary directory, so it touches no real player data.
 */
#include "client/foundation/state/ChangingValue.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "client/foundation/state/ServiceBase.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "tests/common/ErrorMessageOf.h"
#include "tests/common/MainThread.h"
#include "tests/common/TempFolder.h"
#include <fstream>

using namespace Korvane::Client;
using testing::ElementsAre;

namespace {

TEST(GlobalState, TryGetThrowsUntilAValueIsSet) {
    GlobalStateService state;
    EXPECT_EQ(state.CurrentDungeonIdState.Get(), "");
    // An unset Guid comes back as the default Guid, whereas an unset string or combat result makes
    // TryGet throw.
    EXPECT_EQ(state.PlayerTeamIdState.TryGet(), Guid());
    EXPECT_EQ(ErrorMessageOf([&] { state.CurrentDungeonIdState.TryGet(); }), "Object of type string is null.");
    EXPECT_EQ(ErrorMessageOf([&] { state.CombatResultState.TryGet(); }), "Object of type CombatResult is null.");
    EXPECT_EQ(state.CurrentDungeonIdState.Update("cave"), "cave");
    EXPECT_EQ(state.CurrentDungeonIdState.TryGet(), "cave");
}

TEST(ChangingValue, NotifiesOnlyWhenTheValueDiffers) {
    std::vector<std::pair<int, int>> changes;
    ChangingValue<std::optional<int>> value;
    // An empty value is noted as -1, so that changes to and from empty can be compared as plain
    // numbers.
    const auto subscription = value.Changed.Subscribe([&](auto& before, auto& now) {
        changes.emplace_back(before.value_or(-1), now.value_or(-1));
        // Sets the value again from inside its own notification. The pair is recorded before the
        // nested Set, so (3, 4) comes before (4, 5).
        if (now == 4) value.Set(5);
    });
    // The first empty value equals the initial state and the second 3 repeats the first, so
    // neither is announced. The final empty value replaces 5, not 4, because of the nested Set.
    for (const auto next : {std::optional<int>(), {3}, {3}, {4}, {}}) value.Set(next);
    EXPECT_THAT(changes, ElementsAre(std::pair(-1, 3), std::pair(3, 4), std::pair(4, 5), std::pair(5, -1)));
}

struct Cave : RepositoryItemBase<std::string> {};
struct CaveModel {
    std::string name;
};
struct Caves : IBlueprintRepository<Cave, std::string> {
    using Items = std::vector<std::shared_ptr<const Cave>>;
    Items items;
    std::shared_ptr<const Cave> Get(const std::string&) const override { return nullptr; }
    Items GetRange(const std::vector<std::string>&) const override { return {}; }
    Items GetByCriteria(const BlueprintCriteria&) const override { return {}; }
    // An empty repository plays a failing source. Adding items makes the same object work, so one
    // service can be tested before and after the failure.
    Items GetAll() const override { return items.empty() ? throw Exception("offline") : items; }
};
class CaveService : public ServiceBase<Cave, std::string, CaveModel> {
public:
    using ServiceBase::ServiceBase;

protected:
    // If loading failed, co_await rethrows here before a model has been added.
    Task<> CacheModelsAsync(Task<Items> items) override {
        for (const auto& item : co_await items) AddModel(item->Id, std::make_shared<CaveModel>("Cave of " + item->Id));
    }
};

TEST_F(MainThread, ServiceCachesOneModelPerId) {
    Caves caves;
    CaveService service(caves);
    // The failed attempt must not be remembered as done, or the calls below would find no models.
    EXPECT_THROW(Await(service.CacheAllAsync()), Exception);
    for (const auto* id : {"wind", "fire"}) {
        Cave cave;
        cave.Id = id;
        caves.items.push_back(std::make_shared<Cave>(cave));
    }
    // Caching runs twice on purpose: two ids must still give two models, not four.
    Await(service.CacheAllAsync());
    Await(service.CacheAllAsync());
    EXPECT_EQ(service.GetAll().size(), 2);
    // "fire" was added after "wind" but is requested first, so it must come first.
    EXPECT_EQ(service.GetRange({"fire", "wind"}).front()->name, "Cave of fire");
    EXPECT_EQ(ErrorMessageOf([&] { service.Get("ice"); }), "[CaveService] Could not find model with id: ice");
}

TEST(LocalPersistentData, StoresRecordsByFileName) {
    const TempFolder folder;
    const Engine::World world;
    Engine::Folders::SetData(folder.path);
    LocalPersistentDataWrapper files;
    using Steps = std::vector<std::string>;
    const auto path = (folder.path / "Steps").string();
    EXPECT_EQ(ErrorMessageOf([&] { files.Load<Steps>("Steps"); }),
              "LocalPersistentDataWrapper: File not found! - " + path);
    // The second save replaces the record. Appending would leave text that doesn't load as the two
    // steps.
    files.Save("Steps", Steps{"one"});
    files.Save("Steps", Steps{"one", "two"});
    EXPECT_THAT(files.Load<Steps>("Steps"), ElementsAre("one", "two"));
    // The temporary stream closes at the end of this statement, so the damaged text is on disk
    // before Load reads it.
    std::ofstream(path) << "torn";
    EXPECT_THROW(files.Load<Steps>("Steps"), FormatException);
    // The second call finds no file and must pass quietly.
    files.Erase("Steps");
    files.Erase("Steps");
    EXPECT_TRUE(is_empty(folder.path));
}

} // namespace
