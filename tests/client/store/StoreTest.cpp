#include "client/foundation/time/IDateTimeService.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/services/gacha/GachaService.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/store/battlepass/BattlePassPayment.h"
#include "client/store/merchant/MerchantService.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/DebugClient.h"
#include "model/resources/Loot.h"
#include "tests/client/Game.h"
#include "tests/client/LateGateway.h"
#include "tests/common/TimeZoneScope.h"
#include <fmt/format.h>

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;
using std::chrono::days, std::chrono::hours, std::chrono::minutes;

struct StoreTest : ServicesTest {};

TEST_F(StoreTest, CountsExchangesByThePlayersDay) {
    const TimeZoneScope threeHoursAhead("XST-3");
    Sandbox::LocalGateway gateway{{.player = NewPlayer().Has("currency_hard", 200)}};
    Game game(data, gateway, hours(20));
    auto& exchanges = GetService<PurchaseService>();
    const auto potions = exchanges.Get("currency_hard", "item_xp_potion");
    const auto before = game.Has("item_xp_potion");
    for (const int price : {15, 30, 45}) {
        EXPECT_EQ(potions->GetCurrentSourceAmount(), price);
        game.Await(exchanges.Purchase(potions));
    }
    EXPECT_EQ(potions->GetCurrentSourceAmount(), std::nullopt);
    game.Await(exchanges.Purchase(potions)); // does nothing
    EXPECT_EQ(game.Has("item_xp_potion"), before + 60);

    game.clock.Advance(hours(1));
    {
        const LateGateway late(minutes(2));
        game.Await(exchanges.UpdateCountAsync(potions));
    }
    EXPECT_EQ(potions->GetCurrentSourceAmount(), std::nullopt);
    game.Await(exchanges.UpdateCountAsync(potions));
    EXPECT_EQ(potions->GetCurrentSourceAmount(), 15);
    game.Give("currency_hard", 14 - int(game.Has("currency_hard")));
    EXPECT_FALSE(exchanges.CanPurchase(*potions));
    game.Give("currency_hard", 1);
    EXPECT_TRUE(exchanges.CanPurchase(*potions));
}

TEST_F(StoreTest, EndsTheBattlePassWithTheMonth) {
    Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    Game game(data, gateway, days(30) + hours(18) + minutes(40));
    auto& pass = GetService<BattlePassService>();
    auto& payment = GetService<BattlePassPayment>();
    const auto win = [&] {
        const Gateway::DebugClient debug(GetService<IHttpClient>());
        game.Await(debug.PlayDungeonsAsync(std::vector<std::string>(10, "meadow_01")));
        game.Await(pass.NotifyScoreChanged());
    };
    const auto timeLeft = [&clock = GetService<IDateTimeService>()](int month, bool isShort = false) {
        return ToTimeRemainingAsString({2030, month}, clock, isShort);
    };
    int collected = 0;
    const auto counting = pass.RewardCollected.Subscribe([&] { ++collected; });

    win();
    EXPECT_EQ(pass.GetScore(), 30);
    EXPECT_EQ(timeLeft(1), "05h 19m");
    EXPECT_EQ(timeLeft(2), "28d 05h 19m");
    EXPECT_EQ(timeLeft(2, true), "28d 05h");
    EXPECT_ANY_THROW(game.Await(pass.CollectReward(0, true))); // not bought yet
    const auto product = game.Await(payment.Resolve());
    EXPECT_EQ(product.Name, "The Sunny Month");
    gateway.Fail("platform/payment/1/purchase", {.status = 409, .name = "ErrorOperationCanceled"});
    EXPECT_EQ(game.Await(payment.PurchaseBattlePass(product.Id)), Vantor::PurchaseStatus::Canceled);
    EXPECT_FALSE(pass.OwnsBattlePass());
    gateway.Fail("player/profile", {.status = 503});
    game.Await(payment.PurchaseBattlePass(product.Id));
    EXPECT_THAT(game.failures.Take(), Contains(HasSubstr("The profile could not be read")));
    EXPECT_TRUE(pass.OwnsBattlePass()); // it is paid for all the same
    EXPECT_EQ(game.Await(pass.CollectReward(0, true)).AffectedResources.size(), 1);
    EXPECT_THAT(pass.GetCollectedRewards(true), ElementsAre(0));
    EXPECT_THAT(pass.GetCollectedRewards(false), IsEmpty());
    EXPECT_EQ(collected, 1);

    game.clock.Advance(hours(6));
    EXPECT_EQ(timeLeft(1), "Expired");
    EXPECT_EQ(pass.GetCurrentBattlePass()->ValidFor.Month, 2);
    EXPECT_FALSE(pass.OwnsBattlePass());
    const auto expectNothing = [&] {
        EXPECT_EQ(pass.GetScore(), 0);
        EXPECT_THAT(pass.GetCollectedRewards(true), IsEmpty());
    };
    expectNothing();
    game.Await(pass.LoadAsync());
    expectNothing();
    win();
    EXPECT_EQ(pass.GetScore(), 30);
    game.Await(pass.CollectReward(0, false));
    EXPECT_THAT(pass.GetCollectedRewards(false), ElementsAre(0));
}

/// The spent currency that analytics has received, as "source value".
static std::vector<std::string> SpentCurrency(const Sandbox::LocalGateway& gateway) {
    std::vector<std::string> spent;
    for (const auto& [name, parameters, time] : gateway.AnalyticsEvents())
        if (name == "currency_changed" && parameters.at("change_type") == "Spent")
            spent.push_back(parameters.at("source") + " " + parameters.at("value"));
    return spent;
}

TEST_F(StoreTest, GachaDrawsChargeTheirCurrency) {
    const Sandbox::LocalGateway gateway{
        {.seed = 1, .player = NewPlayer().Has("currency_soft", 5000).Has("currency_hard", 90)}};
    Game game(data, gateway);
    auto& gachas = GetService<GachaService>();
    for (const auto* name : {"The Odd Drawer", "The Squeaky Wardrobe"})
        EXPECT_FALSE(game.Await(gachas.PurchaseGachaAsync(gachas.GetGachaByName(name))).empty());
    EXPECT_EQ(gachas.GetGachaByName("The Tidy Drawer"), nullptr);
    game.Wait(12); // until analytics are sent
    EXPECT_THAT(SpentCurrency(gateway), ElementsAre("ScMysteryBox 600", "HcMysteryBox 80"));
}

TEST_F(StoreTest, MerchantSellsFromItsCurrentStock) {
    const Sandbox::LocalGateway gateway{
        {.seed = 1, .player = NewPlayer().Has("currency_soft", 5000).Has("currency_hard", 90)}};
    Game game(data, gateway);
    auto& merchants = GetService<MerchantService>();
    const auto visit = [&] { return game.Await(merchants.GetByResourceIdAsync("currency_soft")); };
    EXPECT_ANY_THROW(game.Await(merchants.GetByResourceIdAsync("energy_campaign"))); // no merchant accepts it
    const auto first = visit();
    const auto merchant = merchants.GetMerchant(first.MerchantId);
    const auto second = game.Await(merchants.Refresh(merchant->Id)).Merchant;
    EXPECT_NE(second.Items[0]->Id, first.Items[0]->Id);
    EXPECT_EQ(visit().Items[0]->Id, second.Items[0]->Id);
    game.clock.Advance(hours(6));
    const auto item = visit().Items[0];
    EXPECT_NE(item->Id, second.Items[0]->Id);

    const auto price = merchants.GetPrice(*item, *merchant);
    const Gateway::DebugClient debug(GetService<IHttpClient>());
    game.Await(debug.UpdateResourceAsync(PlayerResource{.ResourceId = "currency_soft", .Amount = price}));
    const auto tooMuch = game.Has("currency_soft") - (price - 1);
    game.Give("currency_soft", -int(tooMuch));
    const auto asked = gateway.Requests().size();
    EXPECT_FALSE(game.Await(merchants.PurchaseAsync(item, merchant)));
    EXPECT_EQ(gateway.Requests().size(), asked);
    game.Give("currency_soft", 1);
    const auto bought = game.Await(merchants.PurchaseAsync(item, merchant));
    ASSERT_TRUE(bought);
    EXPECT_TRUE(bought->Merchant.Items[0]->Consumed);
    EXPECT_EQ(game.Has("currency_soft"), 0);

    game.Wait(12); // until analytics are sent
    EXPECT_THAT(SpentCurrency(gateway),
                ElementsAre("None 10", fmt::format("MerchantShop {}", tooMuch), fmt::format("MerchantShop {}", price)));
}

TEST_F(StoreTest, ListsNoProductsWhenTheCatalogRequestFails) {
    Sandbox::LocalGateway gateway;
    Game game(data, gateway);
    gateway.Fail("payments/catalog", {.status = 503});
    EXPECT_THAT(game.Await(game.payment().GetProductsAsync()), IsEmpty());
    EXPECT_THAT(game.failures.Take(), Contains(StartsWith("[PaymentService] failed to get catalog products: ")));
}

TEST_F(StoreTest, PurchaseWaitsForARefreshOfTheCatalog) {
    Sandbox::LocalGateway gateway;
    Game game(data, gateway);
    const auto products = game.payment().GetProductsAsync(), productsAgain = game.payment().GetProductsAsync();
    EXPECT_EQ(game.Await(game.payment().PurchaseProductAsync(AsGuid("Pinch of Sunbeads"))),
              Vantor::PurchaseStatus::Succeeded);
    EXPECT_EQ(game.Await(products).size(), game.Await(productsAgain).size());
}

TEST_F(StoreTest, SecondTryGrantsWhatWasPaidAlthoughRepliesWereLost) {
    using Paths = std::vector<std::string>;
    for (const auto& lost :
         {Paths{"platform/payment/1/purchase"}, Paths{"payments/consume/*", "platform/payment/1/wallet"},
          Paths{"payments/consume/*", "player/resources"}}) {
        SCOPED_TRACE(lost.back());
        const TempFolder installation;
        Sandbox::LocalGateway gateway;
        Game game(installation, gateway);
        const auto hardCurrency = game.Has("currency_hard");
        const auto buy = [&] { return game.Await(game.payment().PurchaseProductAsync(AsGuid("Pinch of Sunbeads"))); };
        for (const auto& path : lost) gateway.Rewrite(path, [](auto) { return ""; });
        EXPECT_EQ(buy(), Vantor::PurchaseStatus::Failed);
        game.failures.Take();
        for (const auto& path : lost) gateway.Rewrite(path, nullptr);

        EXPECT_EQ(buy(), Vantor::PurchaseStatus::Succeeded);
        EXPECT_EQ(game.Has("currency_hard"), hardCurrency + 80);
        EXPECT_EQ(std::ranges::count(gateway.Requests(), "POST platform/payment/1/purchase"), 1);
        buy(); // is a new one
        EXPECT_EQ(game.Has("currency_hard"), hardCurrency + 160);
    }
}

TEST_F(StoreTest, GrantsTheOtherPurchasesWhenOneFails) {
    Sandbox::LocalGateway gateway;
    Game game(data, gateway);
    const auto hardCurrency = game.Has("currency_hard");
    std::vector<std::string> paid;
    for (int i = 0; i < 3; ++i)
        paid.push_back(game.Await(GetService<IBillingAdapter>().PurchaseAsync(AsGuid("Pinch of Sunbeads"))).PurchaseId);
    gateway.Fail("payments/consume/" + paid[1], {.status = 503});
    game.Await(game.payment().ConsumeUnconsumedPurchasesAsync());
    EXPECT_EQ(game.Has("currency_hard"), hardCurrency + 2 * 80);
    EXPECT_THAT(game.failures.Take(),
                Contains(StartsWith("[PaymentService] failed to consume unconsumed purchase " + paid[1] + ": ")));
    game.Await(game.payment().ConsumeUnconsumedPurchasesAsync());
    EXPECT_EQ(game.Has("currency_hard"), hardCurrency + 3 * 80);
}

TEST_F(StoreTest, GrantsABattlePassThatAnEarlierRunPaidFor) {
    const Sandbox::LocalGateway gateway;
    {
        Game game(data, gateway);
        const auto product = game.Await(GetService<BattlePassPayment>().Resolve());
        game.Await(GetService<IBillingAdapter>().PurchaseAsync(product.Id));
    }
    const Game game(data, gateway, hours(1));
    EXPECT_TRUE(GetService<BattlePassService>().OwnsBattlePass());
}

TEST(Products, CombineBillingAndCatalogData) {
    Billing::IProduct billed{.Items = {{"currency_hard", 500}}};
    EXPECT_EQ(MakeProduct(billed, {}).Name, "Unknown");
    for (const auto& [written, category] :
         {std::pair("GemPack", ProductCategory::GemPack), {"Offer", ProductCategory::Offer}, {"offer", {}}, {"", {}}}) {
        billed.Properties["category"] = written;
        const auto product = MakeProduct(billed, {.TimesPurchased = 0, .PurchaseCap = 0});
        EXPECT_EQ(product.Category, category) << written;
        EXPECT_EQ(product.Amount.has_value(), category == ProductCategory::GemPack);
        EXPECT_EQ(product.PurchaseCap, std::nullopt);
        EXPECT_EQ(product.TimesPurchased, 0);
    }
}

using PaymentTest = Installation;

TEST_F(PaymentTest, GrantsAPaidPurchaseOnceAfterACrash) {
    std::int64_t before;
    {
        Game game(data, gateway);
        before = game.Has("currency_hard");
        const auto products = game.Await(game.payment().GetProductsAsync());
        ASSERT_FALSE(products.empty());
        EXPECT_EQ(products[0].LocalizedPrice, "$0.99");
        EXPECT_EQ(game.Await(game.payment().PurchaseProductAsync(products[0].Id)), Vantor::PurchaseStatus::Succeeded);
        EXPECT_EQ(game.Has("currency_hard"), before + 80);
        // The next purchase is paid, but the app exits before it is granted.
        game.Await(GetService<IBillingAdapter>().PurchaseAsync(products[0].Id));
    }
    gateway.Rewrite("payments/consume/*", [](auto) { return ""; }); // it is granted all the same
    for (const auto* run : {"second", "third"}) {
        Game game(data, gateway);
        EXPECT_EQ(game.Has("currency_hard"), before + 160) << run;
        game.failures.Take();
    }
}

} // namespace Korvane::Client
