#include "client/foundation/gates/FeatureGateService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "client/heroes/profile/Leveling.h"
#include "client/heroes/progression/Ascension.h"
#include "client/heroes/progression/LevelingUp.h"
#include "client/heroes/progression/Promotion.h"
#include "client/heroes/progression/Unlocking.h"
#include "client/heroes/roster/TeamService.h"
#include "client/main/events/EventService.h"
#include "client/main/leaderboards/EventLeaderboardServices.h"
#include "client/main/quests/DailyQuestService.h"
#include "client/map/islands/IslandService.h"
#include "client/map/nodes/NodePlayableVerifierAdapter.h"
#include "client/platform/IVantorService.h"
#include "client/store/battlepass/BattlePassService.h"
#include "client/store/exchange/PurchaseService.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/json/Json.h"
#include "model/events/Event.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/DailyQuests.h"
#include "tests/client/services/Evening.h"
#include <fmt/format.h>

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;
using std::chrono::days, std::chrono::hours, std::chrono::minutes;

struct WholeEvening : Evening {
    using Evening::Evening;

    bool IsOpen(const std::string& nodeId) { return The<NodePlayableVerifierAdapter>().IsNodePlayable(nodeId); }

    /// All that the services know of the player.
    std::set<std::string> Known() {
        std::set<std::string> known{ToJson(*The<IPlayerProfileService>().Model().PlayerProfile.Value())};
        for (const auto& balance : balances().GetAll())
            known.insert(fmt::format("{} {}", balance->Amount, balance->ResourceId));
        for (const auto& hero : The<ICharacterService>().GetHeroes())
            if (hero->IsUnlocked()) known.insert(ToJson(*hero->PlayerCombatant.Value()));
        for (const auto& team : The<TeamService>().GetAll()) known.insert(ToJson(*team->Team()));
        for (const auto& node : The<MapNodeService>().GetAll())
            if (node->Resolved)
                known.insert(fmt::format("{} left, {} resets {}", node->RemainingDailyCount.Value().value_or(-1),
                                         node->DailyResetCount, ToJson(*node->Resolved)));
        for (const auto* target : {"energy_campaign", "currency_soft", "item_xp_potion"})
            known.insert(
                fmt::format("{} exchanges for {}", The<PurchaseService>().Get("", target)->PurchaseCount, target));
        for (const auto& quest : The<DailyQuestService>().GetAll())
            if (The<DailyQuestService>().IsDailyQuestClaimed(quest->Id)) known.insert(quest->Id + " claimed");
        return known;
    }
};

TEST_F(ServicesTest, FindAWholeEveningAgain) {
    const Sandbox::LocalGateway gateway{{.seed = 1,
                                         .player = NewPlayer()
                                                       .Level(3)
                                                       .Finished("meadow_01")
                                                       .Has("token_fenna", 16)
                                                       .Has("token_drubb", 20)
                                                       .Has("ascension_color_blue", 4)
                                                       .Has("ascension_race_human", 3)
                                                       .Has("ascension_role_tank", 3)
                                                       .Has("ascension_catalyst", 1)
                                                       .Has("energy_campaign", 13)
                                                       .Has("collectable_player_xp", 200)}};
    std::set<std::string> known;
    {
        WholeEvening game(data, gateway);
        const auto& heroes = The<ICharacterService>();
        const auto bram = game.Hero("Bram"), fenna = game.Hero("Fenna"), drubb = game.Hero("Drubb");
        game.Await(heroes.LevelingUp().LevelUp(bram));
        game.Await(heroes.LevelingUp().LevelUp(bram));
        EXPECT_THROW(game.Await(heroes.LevelingUp().LevelUp(bram)), Exception); // no hero outgrows the player
        EXPECT_EQ(bram->PlayerCombatant.Value()->Level, 3);
        EXPECT_EQ(game.Has("currency_soft"), 500 - 80 - 95);

        game.Await(heroes.Promotion().Promote(fenna));
        game.Await(heroes.Promotion().Promote(fenna)); // can't be paid
        EXPECT_EQ(fenna->PlayerCombatant.Value()->Stars, 2);
        game.Await(heroes.Ascension().Ascend(bram));
        game.Await(heroes.Ascension().Ascend(bram)); // nor can that
        EXPECT_EQ(bram->PlayerCombatant.Value()->AscensionTier, 2);
        game.Await(heroes.Unlocking().Unlock(drubb));
        ASSERT_TRUE(drubb->IsUnlocked());
        const auto team = The<TeamService>().GetPlayerTeam();
        game.Await(The<TeamService>().SetCharactersInTeam(team, {drubb, bram, game.Hero("Tilly")}));
        EXPECT_THAT(team->Characters(), ElementsAre(drubb, bram)); // Tilly is locked

        while (game.Has("energy_campaign") >= 6) game.Await(The<MapNodeService>().QuickLootAsync("meadow_01", 1));
        EXPECT_EQ(game.Has("energy_campaign"), 1);
        game.clock.Advance(minutes(30));
        game.Wait(1);
        EXPECT_EQ(game.Has("energy_campaign"), 7);
        game.Await(The<MapNodeService>().QuickLootAsync("meadow_01", 1));

        EXPECT_FALSE(game.IsOpen("meadow_03"));
        game.Win("meadow_02");
        EXPECT_TRUE(game.IsOpen("meadow_03"));
        EXPECT_TRUE(game.Await(The<IPlayerProfileService>().TryLevelUp()));

        const auto beads = game.Has("currency_hard"), breakfast = game.Has("energy_campaign");
        game.Await(game.payment().PurchaseProductAsync(AsGuid("Pinch of Sunbeads")));
        const auto exchange = The<PurchaseService>().Get("currency_hard", "energy_campaign");
        game.Await(The<PurchaseService>().Purchase(exchange));
        EXPECT_EQ(game.Has("currency_hard"), beads + 80 - 20);
        EXPECT_EQ(game.Has("energy_campaign"), breakfast + 50);
        EXPECT_EQ(exchange->GetCurrentSourceAmount(), 40);

        auto& quests = The<DailyQuestService>();
        game.Await(quests.LoadDailyQuestStatusAsync());
        ASSERT_TRUE(quests.IsClaimable("HeroLeveledUp"));
        const auto loot = game.Await(quests.ClaimRewards("HeroLeveledUp"));
        The<IResourceFacade>().UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::DailyQuest);
        EXPECT_FALSE(quests.IsClaimable("HeroLeveledUp"));

        known = game.Known();
        game.Wait(12); // until analytics are sent
        std::vector<std::string> told;
        for (const auto& [name, parameters, time] : gateway.AnalyticsEvents())
            if (name == "currency_changed" || name.starts_with("hero_"))
                told.push_back(fmt::format("{} {}: level {}, {} buttons, {} beads", name, parameters.at("source"),
                                           parameters.at("player_level"), parameters.at("sc"), parameters.at("hc")));
        std::erase_if(told, [](const auto& each) { return each.contains("QuickLoot") || each.contains("received"); });
        EXPECT_THAT(told, ElementsAre("currency_changed HeroLevelUp: level 3, 420 buttons, 60 beads",
                                      "hero_level_upgrade None: level 3, 420 buttons, 60 beads",
                                      "currency_changed HeroLevelUp: level 3, 325 buttons, 60 beads",
                                      "hero_level_upgrade None: level 3, 325 buttons, 60 beads",
                                      "hero_rank_upgrade None: level 3, 325 buttons, 60 beads",
                                      "hero_ascension_upgrade None: level 3, 325 buttons, 60 beads",
                                      "hero_unlocked None: level 3, 325 buttons, 60 beads",
                                      "currency_changed LevelComplete: level 3, 775 buttons, 65 beads",
                                      "currency_changed LevelComplete: level 3, 775 buttons, 70 beads",
                                      "currency_changed PlayerLevelUp: level 3, 1175 buttons, 70 beads",
                                      "currency_changed PlayerLevelUp: level 3, 1175 buttons, 75 beads",
                                      "currency_changed Shop: level 4, 1175 buttons, 155 beads",
                                      "currency_changed MerchantShop: level 4, 1175 buttons, 135 beads",
                                      "currency_changed DailyQuest: level 4, 1275 buttons, 135 beads"));
    }
    WholeEvening game(data, gateway, hours(1));
    EXPECT_EQ(game.Known(), known);
}

TEST_F(ServicesTest, FollowTheCalendar) {
    // From the last of January to the first of February.
    const Sandbox::LocalGateway gateway{{.seed = 1, .player = NewPlayer().Finished("meadow_01")}};
    Evening game(data, gateway, days(30) + hours(23));
    auto& nodes = The<MapNodeService>();
    auto& quests = The<DailyQuestService>();
    auto& pass = The<BattlePassService>();

    game.Await(nodes.QuickLootAsync("meadow_01", 5));
    game.Await(quests.LoadDailyQuestStatusAsync());
    game.Await(quests.ClaimRewards("CampaignDungeonCompleted"));
    game.Await(pass.NotifyScoreChanged());
    EXPECT_EQ(nodes.Get("meadow_01")->RemainingDailyCount.Value(), 0);
    EXPECT_TRUE(quests.IsDailyQuestClaimed("CampaignDungeonCompleted"));
    EXPECT_TRUE(quests.IsClaimable("QuickCombatCompleted"));
    EXPECT_EQ(pass.GetCurrentBattlePass()->ValidFor.Month, 1);
    EXPECT_GT(pass.GetScore(), 0);

    game.clock.Advance(hours(1));
    const auto expectNewDay = [&] {
        EXPECT_FALSE(quests.IsDailyQuestClaimed("CampaignDungeonCompleted"));
        EXPECT_EQ(quests.GetDailyQuestStatus("CampaignDungeonCompleted"), 0);
        EXPECT_FALSE(quests.IsClaimable("QuickCombatCompleted"));
        EXPECT_EQ(pass.GetCurrentBattlePass()->ValidFor.Month, 2);
        EXPECT_EQ(pass.GetScore(), 0);
    };
    expectNewDay(); // without a word from the gateway
    game.Await(nodes.UpdateCountsOfNewDayAsync());
    game.Await(quests.LoadDailyQuestStatusAsync());
    game.Await(quests.LoadDailyQuestClaimedAsync());
    expectNewDay();
    EXPECT_EQ(nodes.Get("meadow_01")->RemainingDailyCount.Value(), 5);
}

TEST_F(ServicesTest, FollowAnEventFromRunToRun) {
    // The socks come each Monday and stay until Friday at noon. This is a Friday morning.
    Sandbox::LocalGateway gateway;
    Evening game(data, gateway, days(31) + hours(9));
    auto& events = The<EventService>();
    auto& board = The<EventLeaderboardService>();
    const auto socks = events.GetEventInstance("event_socks");
    const auto score = [&] {
        const auto me = The<IPlayerProfileService>().Model().PlayerProfile.Value()->Id;
        for (const auto& [entry, profile] : game.Await(board.GetLeaderboardAsync(0, 51)))
            if (entry.ContestantId == me) return entry.Score;
        return std::optional<double>();
    };
    board.Initialize(socks->Id);
    game.Win("socks_01");
    EXPECT_EQ(score(), 20);
    EXPECT_TRUE(events.IsAvailable(*socks));
    EXPECT_THAT(events.GetEndingSoonEvents(), IsEmpty());
    game.clock.Advance(hours(2));
    EXPECT_THAT(events.GetEndingSoonEvents(), ElementsAre(socks));

    game.clock.Advance(hours(2));
    EXPECT_FALSE(events.IsAvailable(*socks));
    EXPECT_THAT(events.GetAllCurrentEventInstances(), ElementsAre(events.GetEventInstance("event_pantry")));
    EXPECT_LT(events.GetRemainingTime(*socks), TimeSpan(0));

    const auto enterHall = [&] { // as after a battle
        The<ISceneService>().LoadScene(SceneNames::Main);
        game.Wait(3);
    };
    gateway.Fail("events/instances", {.status = 503});
    enterHall();
    EXPECT_THAT(game.failures.Take(), Contains(HasSubstr("The events could not be read")));
    EXPECT_EQ(events.GetEventInstance("event_socks"), socks);
    enterHall();
    const auto next = events.GetEventInstance("event_socks");
    EXPECT_EQ(next->Start, DateTime(2030, 2, 4));
    EXPECT_EQ(board.GetCurrentEventInstanceEndDateTime(), next->End);
    EXPECT_EQ(board.GetRewards().size(), 4u);
    EXPECT_EQ(score(), 0);

    auto& shared = The<MultiplayerLeaderboardService>();
    The<GlobalStateService>().CurrentDungeonIdState.Update("socks_01");
    The<IIslandService>().CurrentIslandId = "socks";
    shared.Initialize();
    EXPECT_EQ(shared.GetCurrentEventInstanceEndDateTime(), next->End);
    The<IIslandService>().CurrentIslandId = "meadow";
    shared.Initialize();
    EXPECT_THROW(shared.GetCurrentEventInstanceEndDateTime(), InvalidOperationException);
    EXPECT_EQ(game.Await(shared.GetCurrentPlayerRank()), 1);

    EXPECT_THAT(events.GetComingSoonEvents(), IsEmpty());
    game.clock.Advance(days(2));
    EXPECT_THAT(events.GetComingSoonEvents(), ElementsAre(next));
    EXPECT_FALSE(events.IsAvailable(*next));
    game.clock.Advance(days(1));
    EXPECT_TRUE(events.IsAvailable(*next));
}

TEST_F(ServicesTest, OpenGatesWithThePlayersLevel) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Has("collectable_player_xp", 64)}};
    WholeEvening game(data, gateway);
    auto& quests = *The<FeatureGateService>().Get("DailyQuests");
    auto& events = *The<FeatureGateService>().Get("Events");
    EXPECT_EQ(quests.State.Value(), FeatureGateState::Locked);

    FeatureGateRepository settings;
    settings.FeatureGates = {{.Id = "Fair", .AvailabilityDate = DateTime(2030, 1, 2)},
                             {.Id = "Mill", .PlayerLevel = 9},
                             {.Id = "Mill", .PlayerLevel = 1}}; // takes the place of the one before
    FeatureGateService others(settings, The<IPlayerProfileService>(), The<IDateTimeService>(), The<IVantorService>());
    others.Initialize();
    const auto& fair = others.Get("Fair")->State;
    std::vector<std::pair<FeatureGateState, FeatureGateState>> told;
    const auto listening =
        others.Get("Mill")->State.Changed.Subscribe([&](auto before, auto now) { told.emplace_back(before, now); });
    game.clock.Advance(days(1));
    EXPECT_EQ(fair.Value(), FeatureGateState::ComingSoon);

    EXPECT_TRUE(game.Await(The<IPlayerProfileService>().TryLevelUp()));
    EXPECT_EQ(fair.Value(), FeatureGateState::Unlocked);
    EXPECT_THAT(told, ElementsAre(std::pair(FeatureGateState::Unlocked, FeatureGateState::Unlocked)));
    EXPECT_EQ(quests.State.Value(), FeatureGateState::Unlocked);
    EXPECT_EQ(events.State.Value(), FeatureGateState::Locked);
    EXPECT_EQ(events.LevelsRemaining.Value(), 1);
}

TEST_F(ServicesTest, KeepWhatTheyKnowWhenTheGatewayRefuses) {
    Sandbox::LocalGateway gateway{{.player = NewPlayer()
                                                 .Finished("meadow_01")
                                                 .Has("token_fenna", 16)
                                                 .Has("token_drubb", 20)
                                                 .Has("ascension_color_red", 4)
                                                 .Has("ascension_race_elf", 3)
                                                 .Has("ascension_role_damage", 3)
                                                 .Has("ascension_catalyst", 1)
                                                 .Has("collectable_player_xp", 64)}};
    WholeEvening game(data, gateway);
    const auto& heroes = The<ICharacterService>();
    const auto fenna = game.Hero("Fenna"), drubb = game.Hero("Drubb");
    const auto fennas = "player/combatants/" + fenna->PlayerCombatant.Value()->Id.ToString();
    const auto team = The<TeamService>().GetPlayerTeam();
    auto& exchanges = The<PurchaseService>();
    const auto known = game.Known();

    EXPECT_FALSE(game.Await(The<IPlayerProfileService>().SelectName("X"))); // too short
    game.Wait(1);
    EXPECT_FALSE(game.Sees("Connection lost"));
    EXPECT_EQ(game.Known(), known);

    const std::pair<std::string, std::function<void()>> requests[] = {
        {fennas + "/levelup", [&] { game.Await(heroes.LevelingUp().LevelUp(fenna)); }},
        {fennas + "/starup", [&] { game.Await(heroes.Promotion().Promote(fenna)); }},
        {fennas + "/ascend", [&] { game.Await(heroes.Ascension().Ascend(fenna)); }},
        {"characters/" + drubb->Blueprint->Id.ToString() + "/unlock",
         [&] { game.Await(heroes.Unlocking().Unlock(drubb)); }},
        {"player/teams/" + team->Team()->Id.ToString() + "/combatants",
         [&] { game.Await(The<TeamService>().SetCharactersInTeam(team, {fenna})); }},
        {"player/profile/levelup", [&] { game.Await(The<IPlayerProfileService>().TryLevelUp()); }},
        {"player/profile", [&] { game.Await(The<IPlayerProfileService>().UpdatePlayerProfileAsync()); }},
        {"node/meadow_01/daily/reset", [&] { game.Await(The<MapNodeService>().ResetDailyCountAsync("meadow_01")); }},
        {"combat/quick/dungeon/meadow_01", [&] { game.Await(The<MapNodeService>().QuickLootAsync("meadow_01", 1)); }},
        {"purchase/energy_campaign/using/currency_hard",
         [&] { game.Await(exchanges.Purchase(exchanges.Get("currency_hard", "energy_campaign"))); }},
        {"quests/daily/HeroLeveledUp/claim",
         [&] { game.Await(The<DailyQuestService>().ClaimRewards("HeroLeveledUp")); }},
        {"player/teams", [&] { game.Await(The<TeamService>().CacheAllAsync()); }},
        {"node/resolved", [&] { game.Await(The<MapNodeService>().CacheAllAsync()); }}};
    for (const auto& [path, ask] : requests) {
        gateway.Fail(path, {.status = 403});
        EXPECT_ANY_THROW(ask()) << path;
        EXPECT_EQ(game.Known(), known) << path;
    }
    game.Wait(1);
    game.See("Connection lost");

    // What has been paid for is handed over, whatever fails after it, and is not for sale again.
    auto& nodes = The<MapNodeService>();
    const auto& left = nodes.Get("meadow_01")->RemainingDailyCount;
    const auto readCountsLater = [&] {
        EXPECT_THAT(game.failures.Take(), Contains(HasSubstr("The counts of a node could not be read")));
        game.Await(nodes.UpdateCountsOfNewDayAsync());
    };
    gateway.Fail("node/meadow_01/daily/count", {.status = 503});
    EXPECT_FALSE(game.Await(nodes.QuickLootAsync("meadow_01", 5)).Loot.AffectedResources.empty());
    readCountsLater();
    EXPECT_EQ(left.Value(), 0);
    gateway.Fail("node/meadow_01/daily/count", {.status = 503});
    game.Await(nodes.ResetDailyCountAsync("meadow_01"));
    readCountsLater();
    EXPECT_EQ(left.Value(), 5);
    gateway.Fail("quests/daily/claimed", {.status = 503});
    EXPECT_FALSE(game.Await(The<DailyQuestService>().ClaimRewards("QuickCombatCompleted")).AffectedResources.empty());
    EXPECT_THAT(game.failures.Take(), Contains(HasSubstr("The claimed quests could not be read")));
}

} // namespace Korvane::Client
