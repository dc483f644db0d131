#include "tests/client/Game.h"

namespace Korvane::Client {
using namespace testing;

using ResourceAnalyticsTest = Installation;

TEST_F(ResourceAnalyticsTest, LogsBalanceChanges) {
    Game game(data, gateway);
    game.Wait(2); // start-up events
    const auto known = gateway.AnalyticsEvents().size();
    game.Give("currency_soft", 250);
    game.Give("currency_soft", -50);
    game.Give("token_bram", 5);
    game.Give("token_bram", -5);
    game.Wait(12);

    auto sent = gateway.AnalyticsEvents();
    sent.erase(sent.begin(), sent.begin() + std::ptrdiff_t(known));
    std::vector<std::string> reported;
    for (const auto& [name, parameters, time] : sent)
        if (const auto* value = parameters.Get("change_type"))
            reported.push_back(name + " " + *value + " " + parameters.at("value"));
    EXPECT_THAT(reported, ElementsAre("currency_changed Gained 250", "currency_changed Spent 50",
                                      "token_changed Gained 5", "token_changed Spent 5"));

    const auto received = std::ranges::find(sent, "hero_token_received", &Sandbox::AnalyticsEvent::Name);
    ASSERT_NE(received, sent.end());
    const auto& parameters = received->Parameters;
    EXPECT_EQ(parameters.at("source"), "MerchantShop");
    EXPECT_THAT(parameters.at("active_ability"), HasSubstr("_1,"));
    EXPECT_EQ(parameters.at("player_level"), "1");
    EXPECT_EQ(parameters.at("total_hero"), game.HeroCount());
    EXPECT_THAT(parameters.at("strongest_team"), HasSubstr("Bram"));
    EXPECT_EQ(parameters.at("sc"), std::to_string(game.Has("currency_soft")));
    EXPECT_EQ(parameters.at("has_battle_pass"), "False");
}

} // namespace Korvane::Client
