#include "client/foundation/state/GlobalStateService.h"
#include "client/map/islands/IslandService.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "model/map/Island.h"
#include "tests/client/Game.h"
#include <fstream>

namespace Korvane::Client {
using namespace testing;

using GameTest = Installation;

TEST_F(GameTest, GrantsWhatWasPaidForAlsoAfterACrash) {
    std::int64_t before;
    {
        Game game(data, gateway);
        before = game.Has("currency_hard");
        const auto products = game.Await(game.payment().GetProductsAsync());
        ASSERT_FALSE(products.empty());
        EXPECT_EQ(products[0].LocalizedPrice, "$0.99");
        EXPECT_EQ(game.Await(game.payment().PurchaseProductAsync(products[0].Id)), Vantor::PurchaseStatus::Succeeded);
        EXPECT_EQ(game.Has("currency_hard"), before + 80);
        // The next one is paid, and then the game is gone.
        game.Await(The<IBillingAdapter>().PurchaseAsync(products[0].Id));
    }
    for (const auto* run : {"second", "third"}) {
        Game game(data, gateway);
        EXPECT_EQ(game.Has("currency_hard"), before + 160) << run;
    }
}

TEST_F(GameTest, ForgetsWhatItHasCachedWhenThePlatformAsks) {
    const auto cached = data.path / "some" / "folder" / "cached.json", progress = data.path / "some" / "Steps";
    create_directories(cached.parent_path());
    std::ofstream(cached) << "[]";
    std::ofstream(progress) << "[]";
    const Game game(data, gateway); // which knows nothing of the gateway's game data yet
    EXPECT_FALSE(exists(cached));
    EXPECT_TRUE(exists(progress));
}

TEST_F(GameTest, TellsAnalyticsWhatChangesInThePlayersPurse) {
    Game game(data, gateway);
    game.Wait(2); // what the start has to tell
    const auto known = gateway.AnalyticsEvents().size();
    game.Give("currency_soft", 250);
    game.Give("currency_soft", -50);
    game.Give("token_bram", 5);
    game.Give("token_bram", -5);
    game.Wait(12);

    auto sent = gateway.AnalyticsEvents();
    sent.erase(sent.begin(), sent.begin() + std::ptrdiff_t(known));
    std::vector<std::string> told;
    for (const auto& [name, parameters, time] : sent)
        if (const auto* value = parameters.Get("change_type"))
            told.push_back(name + " " + *value + " " + parameters.at("value"));
    EXPECT_THAT(told, ElementsAre("currency_changed Gained 250", "currency_changed Spent 50", "token_changed Gained 5",
                                  "token_changed Spent 5"));

    const auto received = std::ranges::find(sent, "hero_token_received", &Sandbox::AnalyticsEvent::Name);
    ASSERT_NE(received, sent.end());
    const auto& parameters = received->Parameters;
    EXPECT_EQ(parameters.at("source"), "MerchantShop");
    EXPECT_THAT(parameters.at("active_ability"), HasSubstr("_1,"));
    EXPECT_EQ(parameters.at("player_level"), "1");
    EXPECT_EQ(parameters.at("total_hero"), "12");
    EXPECT_THAT(parameters.at("strongest_team"), HasSubstr("Bram"));
    EXPECT_EQ(parameters.at("sc"), std::to_string(game.Has("currency_soft")));
    EXPECT_EQ(parameters.at("has_battle_pass"), "False");
}

TEST_F(GameTest, TellsAnalyticsOfItsEnd) {
    {
        Game game(data, gateway);
        game.Wait(12);
        for (int i = 0; i < 3; ++i) The<IUiActionAnalytics>().LogSettingsVisited();
        game.world.Quit(); // the frame goes on to its end, and is the last one
        game.world.Frame(0.03);
    }
    std::vector<std::string> told;
    for (const auto& event : gateway.AnalyticsEvents()) told.push_back(event.Name);
    ASSERT_GE(told.size(), 4u);
    told.erase(told.begin(), told.end() - 4);
    EXPECT_THAT(told, ElementsAre("settings_visited", "settings_visited", "settings_visited", "session_ended"));
}

TEST_F(GameTest, TellsAnalyticsOfBattles) {
    Game game(data, gateway);
    auto& analytics = The<ILevelStateAnalytics>();
    analytics.LogLevelStarted(false); // the player is nowhere: that is lost, and the game goes on
    auto& islands = The<IIslandService>();
    islands.CurrentIslandId = islands.GetCampaignIslands().front()->Id;
    The<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
    analytics.LogLevelStarted(false);
    analytics.LogLevelFinished(false, LevelStateEventOutCome::Lose, 0);
    game.Wait(12);

    std::vector<std::string> told;
    for (const auto& [name, parameters, time] : gateway.AnalyticsEvents())
        if (const auto* outcome = parameters.Get("level_out_come"))
            told.push_back(name + " " + parameters.at("level_type") + " " + parameters.at("level_id") + " " + *outcome +
                           (parameters.contains("hero_survived") ? " " + parameters.at("hero_survived") : ""));
    EXPECT_THAT(told, ElementsAre("level_started Regular meadow_01 None", "level_finished Regular meadow_01 Lose 0"));
}

} // namespace Korvane::Client
