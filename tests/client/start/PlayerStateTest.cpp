#include "client/platform/IVantorService.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/nodes/NodePlayableVerifierAdapter.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/progression/Ascension.h"
#include "client/services/progression/LevelingUp.h"
#include "client/services/progression/Promotion.h"
#include "client/services/progression/Unlocking.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/TeamService.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/json/Json.h"
#include "model/resources/Loot.h"
#include "model/rewards/DailyQuests.h"
#include "tests/client/PlaySession.h"
#include <fmt/format.h>
#include <set>

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;
using std::chrono::hours, std::chrono::minutes;

struct InspectedSession : PlaySession {
    using PlaySession::PlaySession;

    bool IsOpen(const std::string& nodeId) { return GetService<NodePlayableVerifierAdapter>().IsNodePlayable(nodeId); }

    /// A snapshot of all player state in the services.
    std::set<std::string> Snapshot() {
        std::set<std::string> known{ToJson(*GetService<IPlayerProfileService>().Model().PlayerProfile.Value())};
        for (const auto& balance : balances().GetAll())
            known.insert(fmt::format("{} {}", balance->Amount, balance->ResourceId));
        for (const auto& hero : GetService<ICharacterService>().GetHeroes())
            if (hero->IsUnlocked()) known.insert(ToJson(*hero->PlayerCombatant.Value()));
        for (const auto& team : GetService<TeamService>().GetAll()) known.insert(ToJson(*team->Team()));
        for (const auto& node : GetService<MapNodeService>().GetAll())
            if (node->Resolved)
                known.insert(fmt::format("{} left, {} resets {}", node->RemainingDailyCount.Value().value_or(-1),
                                         node->DailyResetCount, ToJson(*node->Resolved)));
        for (const auto* target : {"energy_campaign", "currency_soft", "item_xp_potion"})
            known.insert(fmt::format("{} exchanges for {}",
                                     GetService<PurchaseService>().Get("", target)->PurchaseCount, target));
        for (const auto& quest : GetService<DailyQuestService>().GetAll())
            if (GetService<DailyQuestService>().IsDailyQuestClaimed(quest->Id)) known.insert(quest->Id + " claimed");
        return known;
    }
};

using PlayerStateTest = ServicesTest;

TEST_F(PlayerStateTest, PlaySessionIsRestoredAfterARestart) {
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
        InspectedSession game(data, gateway);
        const auto& heroes = GetService<ICharacterService>();
        const auto bram = game.Hero("Bram"), fenna = game.Hero("Fenna"), drubb = game.Hero("Drubb");
        game.Await(heroes.LevelingUp().LevelUp(bram));
        game.Await(heroes.LevelingUp().LevelUp(bram));
        EXPECT_THROW(game.Await(heroes.LevelingUp().LevelUp(bram)), Exception); // capped by the player's level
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
        const auto team = GetService<TeamService>().GetPlayerTeam();
        game.Await(GetService<TeamService>().SetCharactersInTeam(team, {drubb, bram, game.Hero("Tilly")}));
        EXPECT_THAT(team->Characters(), ElementsAre(drubb, bram)); // Tilly is locked

        while (game.Has("energy_campaign") >= 6)
            game.Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 1));
        EXPECT_EQ(game.Has("energy_campaign"), 1);
        game.clock.Advance(minutes(30));
        game.Wait(1);
        EXPECT_EQ(game.Has("energy_campaign"), 7);
        game.Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 1));

        EXPECT_FALSE(game.IsOpen("meadow_03"));
        game.Win("meadow_02");
        EXPECT_TRUE(game.IsOpen("meadow_03"));
        EXPECT_TRUE(game.Await(GetService<IPlayerProfileService>().TryLevelUp()));

        const auto hardCurrency = game.Has("currency_hard"), energyBefore = game.Has("energy_campaign");
        game.Await(game.payment().PurchaseProductAsync(AsGuid("Pinch of Sunbeads")));
        const auto exchange = GetService<PurchaseService>().Get("currency_hard", "energy_campaign");
        game.Await(GetService<PurchaseService>().Purchase(exchange));
        EXPECT_EQ(game.Has("currency_hard"), hardCurrency + 80 - 20);
        EXPECT_EQ(game.Has("energy_campaign"), energyBefore + 50);
        EXPECT_EQ(exchange->GetCurrentSourceAmount(), 40);

        auto& quests = GetService<DailyQuestService>();
        game.Await(quests.LoadDailyQuestStatusAsync());
        ASSERT_TRUE(quests.IsClaimable("HeroLeveledUp"));
        const auto loot = game.Await(quests.ClaimRewards("HeroLeveledUp"));
        GetService<IResourceFacade>().UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::DailyQuest);
        EXPECT_FALSE(quests.IsClaimable("HeroLeveledUp"));

        known = game.Snapshot();
        game.Wait(12); // until analytics are sent
        std::vector<std::string> reported;
        for (const auto& [name, parameters, time] : gateway.AnalyticsEvents())
            if (name == "currency_changed" || name.starts_with("hero_"))
                reported.push_back(fmt::format("{} {}: level {}, {} buttons, {} beads", name, parameters.at("source"),
                                               parameters.at("player_level"), parameters.at("sc"),
                                               parameters.at("hc")));
        std::erase_if(reported,
                      [](const auto& each) { return each.contains("QuickLoot") || each.contains("received"); });
        EXPECT_THAT(reported, ElementsAre("currency_changed HeroLevelUp: level 3, 420 buttons, 60 beads",
                                          "hero_level_upgrade None: level 3, 420 buttons, 60 beads",
                                          "currency_changed HeroLevelUp: level 3, 325 buttons, 60 beads",
                                          "hero_level_upgrade None: level 3, 325 buttons, 60 beads",
                                          "hero_rank_upgrade None: level 3, 325 buttons, 60 beads",
                                          "hero_ascension_upgrade None: level 3, 325 buttons, 60 beads",
                                          "hero_unlocked None: level 3, 325 buttons, 60 beads",
                                          "currency_changed LevelComplete: level 3, 609 buttons, 65 beads",
                                          "currency_changed LevelComplete: level 3, 609 buttons, 70 beads",
                                          "currency_changed PlayerLevelUp: level 3, 809 buttons, 70 beads",
                                          "currency_changed PlayerLevelUp: level 3, 809 buttons, 75 beads",
                                          "currency_changed Shop: level 4, 809 buttons, 155 beads",
                                          "currency_changed MerchantShop: level 4, 809 buttons, 135 beads",
                                          "currency_changed DailyQuest: level 4, 909 buttons, 135 beads"));
    }
    InspectedSession game(data, gateway, hours(1));
    EXPECT_EQ(game.Snapshot(), known);
}

TEST_F(PlayerStateTest, RejectedRequestLeavesTheStateUnchanged) {
    Sandbox::LocalGateway gateway{{.player = NewPlayer()
                                                 .Finished("meadow_01")
                                                 .Has("token_fenna", 16)
                                                 .Has("token_drubb", 20)
                                                 .Has("ascension_color_red", 4)
                                                 .Has("ascension_race_elf", 3)
                                                 .Has("ascension_role_damage", 3)
                                                 .Has("ascension_catalyst", 1)
                                                 .Has("collectable_player_xp", 64)}};
    InspectedSession game(data, gateway);
    const auto& heroes = GetService<ICharacterService>();
    const auto fenna = game.Hero("Fenna"), drubb = game.Hero("Drubb");
    const auto fennas = "player/combatants/" + fenna->PlayerCombatant.Value()->Id.ToString();
    const auto team = GetService<TeamService>().GetPlayerTeam();
    auto& exchanges = GetService<PurchaseService>();
    const auto known = game.Snapshot();

    EXPECT_FALSE(game.Await(GetService<IPlayerProfileService>().SelectName("X"))); // too short
    game.Wait(1);
    EXPECT_FALSE(game.Sees("Connection lost"));
    EXPECT_EQ(game.Snapshot(), known);

    const std::pair<std::string, std::function<void()>> requests[] = {
        {fennas + "/levelup", [&] { game.Await(heroes.LevelingUp().LevelUp(fenna)); }},
        {fennas + "/starup", [&] { game.Await(heroes.Promotion().Promote(fenna)); }},
        {fennas + "/ascend", [&] { game.Await(heroes.Ascension().Ascend(fenna)); }},
        {"characters/" + drubb->Blueprint->Id.ToString() + "/unlock",
         [&] { game.Await(heroes.Unlocking().Unlock(drubb)); }},
        {"player/teams/" + team->Team()->Id.ToString() + "/combatants",
         [&] { game.Await(GetService<TeamService>().SetCharactersInTeam(team, {fenna})); }},
        {"player/profile/levelup", [&] { game.Await(GetService<IPlayerProfileService>().TryLevelUp()); }},
        {"player/profile", [&] { game.Await(GetService<IPlayerProfileService>().UpdatePlayerProfileAsync()); }},
        {"node/meadow_01/daily/reset",
         [&] { game.Await(GetService<MapNodeService>().ResetDailyCountAsync("meadow_01")); }},
        {"combat/quick/dungeon/meadow_01",
         [&] { game.Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 1)); }},
        {"purchase/energy_campaign/using/currency_hard",
         [&] { game.Await(exchanges.Purchase(exchanges.Get("currency_hard", "energy_campaign"))); }},
        {"quests/daily/HeroLeveledUp/claim",
         [&] { game.Await(GetService<DailyQuestService>().ClaimRewards("HeroLeveledUp")); }},
        {"player/teams", [&] { game.Await(GetService<TeamService>().CacheAllAsync()); }},
        {"node/resolved", [&] { game.Await(GetService<MapNodeService>().CacheAllAsync()); }}};
    for (const auto& [path, ask] : requests) {
        gateway.Fail(path, {.status = 403});
        EXPECT_ANY_THROW(ask()) << path;
        EXPECT_EQ(game.Snapshot(), known) << path;
    }
    game.Wait(1);
    game.See("Connection lost");
    game.failures.Take(); // the rejected requests may be logged
}

TEST_F(PlayerStateTest, PurchaseSurvivesAFailedRefresh) {
    Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    InspectedSession game(data, gateway);
    // A purchase is granted and not offered again, even if the request after it fails.
    auto& nodes = GetService<MapNodeService>();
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
    EXPECT_FALSE(
        game.Await(GetService<DailyQuestService>().ClaimRewards("QuickCombatCompleted")).AffectedResources.empty());
    EXPECT_TRUE(GetService<DailyQuestService>().IsDailyQuestClaimed("QuickCombatCompleted"));
}

} // namespace Korvane::Client
