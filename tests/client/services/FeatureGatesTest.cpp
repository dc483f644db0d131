#include "client/foundation/time/IDateTimeService.h"
#include "client/platform/IVantorService.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/data/Files.h"
#include "tests/client/Game.h"
#include "tests/sandbox/Session.h"

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;
using std::chrono::days;

using FeatureGatesTest = ServicesTest;

TEST_F(FeatureGatesTest, LevelUpUpdatesFeatureGates) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Has("collectable_player_xp", 64)}};
    Game game(data, gateway);
    auto& quests = *GetService<FeatureGateService>().Get("DailyQuests");
    auto& events = *GetService<FeatureGateService>().Get("Events");
    EXPECT_EQ(quests.State.Value(), FeatureGateState::Locked);

    const FeatureGateRepository settings({{.Id = "Fair", .AvailabilityDate = DateTime(2030, 1, 2)},
                                          {.Id = "Mill", .PlayerLevel = 9},
                                          {.Id = "Mill", .PlayerLevel = 1}}); // replaces the previous entry
    FeatureGateService others(settings, GetService<IPlayerProfileService>(), GetService<IDateTimeService>(),
                              GetService<IVantorService>());
    others.Initialize();
    const auto& fair = others.Get("Fair")->State;
    std::vector<std::pair<FeatureGateState, FeatureGateState>> reported;
    const auto listening =
        others.Get("Mill")->State.Changed.Subscribe([&](auto before, auto now) { reported.emplace_back(before, now); });
    game.clock.Advance(days(1));
    EXPECT_EQ(fair.Value(), FeatureGateState::ComingSoon);

    const auto first = GetService<IPlayerProfileService>().TryLevelUp(),
               second = GetService<IPlayerProfileService>().TryLevelUp();
    EXPECT_TRUE(game.Await(first));
    EXPECT_FALSE(game.Await(second)); // there is enough experience for one
    EXPECT_EQ(fair.Value(), FeatureGateState::Unlocked);
    EXPECT_THAT(reported, ElementsAre(std::pair(FeatureGateState::Unlocked, FeatureGateState::Unlocked)));
    EXPECT_EQ(quests.State.Value(), FeatureGateState::Unlocked);
    EXPECT_EQ(events.State.Value(), FeatureGateState::Locked);
    EXPECT_EQ(events.LevelsRemaining.Value(), 1);
}

TEST_F(FeatureGatesTest, RemoteConfigurationOverridesGates) {
    const Sandbox::LocalGateway gateway{
        {.featureGates = {{"Shop", FeatureGateState::ComingSoon}, {"Events", FeatureGateState::Unlocked}}}};
    const Game game(data, gateway);
    const auto stateOf = [](const char* id) { return GetService<FeatureGateService>().Get(id)->State.Value(); };
    EXPECT_EQ(stateOf("Shop"), FeatureGateState::ComingSoon);
    EXPECT_EQ(stateOf("Events"), FeatureGateState::Unlocked);
    EXPECT_EQ(stateOf("Leaderboard"), FeatureGateState::Locked);
}

using ForceFlushCacheTest = Installation;

TEST_F(ForceFlushCacheTest, FlushesTheCacheWhenThePlatformRequestsIt) {
    const auto cached = data.path / "some" / "folder" / "cached.json", progress = data.path / "some" / "Steps";
    for (const auto& file : {cached, progress}) ReplaceFile(file, "[]");
    const Game game(data, gateway); // a first run, so the platform requests a flush
    EXPECT_FALSE(exists(cached));
    EXPECT_TRUE(exists(progress));
}

/// The gateway's save comes from another machine. On this one an older version was played, which dealt more cards.
TEST_F(ForceFlushCacheTest, FlushesOutdatedGameDataAfterARefusedBattle) {
    Sandbox::Session(gateway).client.LoadGameData();
    const TempFolder older;
    ReplaceFile(
        older.path / "configs/HybridCombatConfig.json",
        R"({ "CardDrawSettings": { "BaseHandSize": 4, "ExtraCardsPerHero": 1 }, "UltimateChargeCapacity": 5 })");
    {
        const Game game(data, Sandbox::LocalGateway{{.extraData = {older.path}}});
    }

    const auto fight = [] {
        const auto& client = GetService<Gateway::ApiGatewayClient>();
        const auto battle = client.Combat().Start({{.DungeonId = "tutorial"}, client.PlayerTeam().Get().front()->Id});
        const auto rules = client.Combat().CreateCombatManager();
        client.Combat().Resolve(Sandbox::Fight<Combat::Hybrid::AiInputStrategy>(*rules, battle));
    };
    {
        Game game(data, gateway);
        EXPECT_THROW(fight(), InvalidOperationException);
        EXPECT_THAT(game.failures.Take(), ElementsAre(HasSubstr("a recorded battle in tutorial")));
    }
    const Game game(data, gateway);
    EXPECT_NO_THROW(fight());
}

} // namespace Korvane::Client
