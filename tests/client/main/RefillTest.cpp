#include "client/services/exchange/PurchaseService.h"
#include "tests/client/main/HubTest.h"
#include "tests/client/store/StalledReply.h"

namespace Korvane::Client {
using namespace testing;

struct RefillTest : HubTest {
    static std::string Text(std::string_view path) { return TextOf(UiId::ResourceRefillDialog, path); }
    bool LooksActive() { return Find("Buy")->Get<Image>()->grey == 0; }
    auto CountPurchases() { return CountRequests("GET purchase/energy_campaign/using/currency_hard"); }
};

TEST_F(RefillTest, PriceRisesUntilThePlayerCannotPay) {
    Begin();
    DoubleTap("Energy");
    EXPECT_EQ(Text("Title"), "More Breakfast?");
    EXPECT_EQ(Text("Quantity"), "+50");
    EXPECT_EQ(Text("Buy/Amount"), "20");
    DoubleTap("Buy");
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    EXPECT_THAT(Counters(), ElementsAre("101/51", "500", "40"));

    TapAndWait("Energy");
    EXPECT_EQ(Text("Buy/Amount"), "40");
    EXPECT_TRUE(LooksActive());
    TapAndWait("Buy");
    EXPECT_THAT(Counters(), ElementsAre("151/51", "500", "0"));

    TapAndWait("Energy");
    EXPECT_FALSE(LooksActive());
    TapAndWait("Buy");
    EXPECT_EQ(CountPurchases(), 2);
    EXPECT_FALSE(IsOpen(UiId::ResourceRefillDialog));
    Wait(1);
    ASSERT_EQ(Topmost(), UiId::ShopScreen);
    TapPoint("SunbeadsStall"); // fails if it is out of view
}

TEST_F(RefillTest, UsedUpExchangeSellsAgainAfterMidnight) {
    Begin(NewPlayer().Has("currency_hard", 400));
    for (int refill = 0; refill < 5; ++refill) {
        TapAndWait("Energy");
        TapAndWait("Buy");
    }
    TapAndWait("Energy");
    EXPECT_EQ(Text("Title"), "More refills available tomorrow!");
    EXPECT_EQ(Text("Buy/Amount"), "-");
    EXPECT_FALSE(LooksActive());

    clock.Advance(std::chrono::hours(24));
    Wait(0.2);
    EXPECT_EQ(Text("Title"), "More Breakfast?");
    EXPECT_EQ(Text("Buy/Amount"), "20");
    TapAndWait("Buy");
    EXPECT_EQ(Counters()[2], "80");
}

TEST_F(RefillTest, CountBelowZeroHasNoPrice) {
    Begin();
    gateway->Rewrite("purchase/*/count", [](const auto&) { return R"({"PurchaseCount":-1})"; });
    TapAndWait("Energy");
    EXPECT_EQ(Text("Buy/Amount"), "-");
}

TEST_F(RefillTest, SlowPurchaseIsPaidOnceAndBlocksOtherSpending) {
    Begin();
    TapAndWait("Energy");
    {
        StalledReply slow(*this, "purchase/energy_campaign/using/currency_hard");
        const vec2 buy = TapPoint("Buy"), close = TapPoint("Close");
        slow.Tap(buy);
        slow.WaitForRequest();
        slow.Tap(buy);
        slow.Tap(close);
        slow.GoBack();
        EXPECT_TRUE(IsOpen(UiId::ResourceRefillDialog));
    }
    Wait(2);
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    EXPECT_THAT(Counters(), ElementsAre("101/51", "500", "40"));
    EXPECT_EQ(CountPurchases(), 1);
}

TEST_F(RefillTest, LostGatewayTakesNothing) {
    Begin();
    TapAndWait("SoftCurrency");
    gateway->Stop();
    TapAndWait("Buy");
    EXPECT_EQ(Topmost(), UiId::ConnectionError);
    EXPECT_THAT(Counters(), ElementsAre("51/51", "500", "60"));
    EXPECT_THAT(failures.Take(), Contains(HasSubstr("connect")));
}

} // namespace Korvane::Client
