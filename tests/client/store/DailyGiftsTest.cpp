#include "client/services/profile/IPlayerProfileService.h"
#include "client/store/gifts/DailyGiftService.h"
#include "tests/client/store/ShopTest.h"

namespace Korvane::Client {
using namespace std::chrono_literals;

struct DailyGiftsTest : ShopTest {
    static std::string ButtonText(int gift) { return TextIn(Tile("Gifts", gift), "Face/Label"); }
    static bool HasBanner() { return In(UiId::MainScreen, "ShopButton/Banner").active(); }
    void Claim(int gift) {
        TapOn(Tile("Gifts", gift), 2);
        CloseRewards();
    }
};

TEST_F(DailyGiftsTest, OpenOneAfterTheOtherAndStartAgainAtMidnight) {
    Begin();
    const auto breakfast = Has("energy_campaign");
    OpenShop("Gifts");
    EXPECT_EQ(ButtonText(0), "Free");
    EXPECT_EQ(ButtonText(1), "Wait...");
    Claim(0);
    EXPECT_EQ(Has("energy_campaign"), breakfast + 10);
    EXPECT_EQ(CountRequests("GET gifts/daily/0/claim"), 1);
    EXPECT_EQ(ButtonText(1), "09m");

    Pass(9min + 20s);
    EXPECT_EQ(ButtonText(1), ""); // in the last minute
    TapOn(Tile("Gifts", 1));
    EXPECT_EQ(CountRequests("GET gifts/daily/1/claim"), 0);
    Pass(40s);
    Claim(1);
    EXPECT_EQ(Has("currency_soft"), 600);
    EXPECT_EQ(TimesHeard("UI_Shop_Gift"), 2);
    EXPECT_THAT(Reported("daily_gift_claimed", {"id", "details"}),
                testing::ElementsAre("1 Breakfast-10", "2 Buttons-100"));
    GoTo("Gacha");
    TapOn(Tile("Gacha", 0));
    TapAndWait("Buy");
    EXPECT_EQ(TimesHeard("UI_Shop_Door"), 1);
    CloseRewards();
    EXPECT_EQ(Has("currency_soft"), 0);
    GoTo("Gifts");

    for (const auto [gift, delay] : {std::pair{2, 30min}, {3, 60min}, {4, 120min}}) {
        EXPECT_FALSE(Sees("AllCollected"));
        Pass(delay);
        Claim(gift);
    }
    See("AllCollected");
    Pass(GetService<IDailyGiftService>().NextDailyResetTime() - GetService<IPlayerProfileService>().LocalTime());
    EXPECT_EQ(ButtonText(0), "Free");
    EXPECT_FALSE(Sees("AllCollected"));
}

TEST_F(DailyGiftsTest, BadgeWakesOnceWhenTheNextGiftOpens) {
    Begin();
    EXPECT_TRUE(HasBanner());
    OpenShop("Gifts");
    Claim(0);
    GoBack();
    EXPECT_FALSE(HasBanner());

    const auto requests = CountRequests("GET gifts/daily/claimed");
    Pass(9min + 50s);
    EXPECT_FALSE(HasBanner());
    Wait(12);
    EXPECT_TRUE(HasBanner());
    EXPECT_EQ(CountRequests("GET gifts/daily/claimed"), requests + 1);
}

TEST_F(DailyGiftsTest, GiftWithoutLootItemsIsShownAsTheChest) {
    BeginWithData("loottables.json", R"([ { "Id": "loot_gift_breakfast", "Items": [] } ])");
    OpenShop("Gifts");
    EXPECT_EQ(TextIn(Tile("Gifts", 0), "Name"), "Hero Chest");
    EXPECT_EQ(TextIn(Tile("Gifts", 1), "Name"), "Buttons");
}

TEST(DailyGiftStates, FollowTheClaimBeforeEachGift) {
    using enum DailyGiftState;
    const DateTime midnight(2030, 1, 1);
    const std::vector<Model::DailyGift> gifts{{30}, {240}, {10}, {60}};
    EXPECT_EQ(CalculateGiftStates(gifts, {}, midnight + 29min).NextUnlockTime, midnight + 30min);

    OrderedMap<int, Model::GiftClaimedAt> claims;
    claims[0].Local = midnight + 8h;
    claims[2].Local = midnight + 11h + 30min;
    const auto result = CalculateGiftStates(gifts, claims, midnight + 12h);
    EXPECT_EQ(result.States, (std::vector{Collected, Collectable, Collected, Pending}));
    EXPECT_EQ(result.NextUnlockTime, midnight + 12h + 30min);
}

} // namespace Korvane::Client
