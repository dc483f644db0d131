#include "client/foundation/dialogs/connection/ConnectionErrorDialogView.h"
#include "client/heroes/rewards/LostRewards.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/store/battlepass/BattlePassPayment.h"
#include "client/store/merchant/MerchantService.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "common/http/JsonClient.h"
#include "engine/device/Preferences.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/StoreClients.h"
#include "model/resources/Loot.h"
#include "tests/client/LateGateway.h"
#include "tests/client/store/ShopTest.h"
#include "tests/client/store/StalledReply.h"

namespace Korvane::Client {
using std::chrono::days, std::chrono::minutes;

/// A button that spends or claims, ready to be tapped.
struct Transaction {
    Ref<SceneObject> button;
    std::string request;
    std::string resourceId; // a balance that it changes
    int change = 0;
};

struct StoreButton {
    const char* name;
    Transaction (*prepare)(ShopTest& game);
    bool probesConnection = false;

    friend void PrintTo(const StoreButton& button, std::ostream* out) { *out << button.name; }
};

static constexpr const char* PlatformPurchase = "POST platform/payment/1/purchase";

static constexpr StoreButton StoreButtons[] = {
    {"Gift",
     [](ShopTest& game) -> Transaction {
         game.OpenShop("Gifts");
         return {game.Tile("Gifts", 0), "GET gifts/daily/0/claim", "energy_campaign", 10};
     }},
    {"MerchantItem",
     [](ShopTest& game) -> Transaction {
         const auto item = game.Await(GetService<MerchantService>().GetByResourceIdAsync("currency_soft")).Items[0];
         game.OpenShop("Wicker");
         game.TapOn(game.Tile("Wicker", 0));
         return {game.Find("Buy"), "GET player/merchant/wicker/purchase/" + item->Id.ToString(),
                 item->ResourceQuantity.ResourceId, item->ResourceQuantity.Quantity};
     },
     true},
    {"NewStock",
     [](ShopTest& game) -> Transaction {
         game.OpenShop("Wicker");
         return {game.In(UiId::ShopScreen, "WickerStall/Refresh"), "GET player/merchant/wicker/refresh",
                 "currency_hard", -10};
     },
     true},
    {"Gacha",
     [](ShopTest& game) -> Transaction {
         game.OpenShop("Gacha");
         game.TapOn(game.Tile("Gacha", 0));
         return {game.Find("Buy"), "GET gachas/drawer/purchase", "currency_soft", -600};
     },
     true},
    {"PassReward", [](ShopTest& game) -> Transaction {
         game.WinThirtyStars();
         game.TapAndWait("PassButton");
         return {game.PassReward(0, "Free"), "GET battle-pass/rewards/free/0/claim", "currency_soft", 200};
     }}};

static constexpr StoreButton ButtonsThatTakeMoney[] = {
    {"Sunbeads",
     [](ShopTest& game) -> Transaction {
         game.OpenShop("Sunbeads");
         return {game.Tile("Sunbeads", 0), PlatformPurchase, "currency_hard", 80};
     }},
    {"Offer",
     [](ShopTest& game) -> Transaction {
         game.OpenShop("Offers");
         game.TapOn(game.Tile("Offers", 1));
         return {game.Find("Buy"), PlatformPurchase, "ascension_catalyst", 3};
     }},
    {"Promotion",
     [](ShopTest& game) -> Transaction {
         game.Await(GetService<OfferPromotionLoader>().TryShowAsync());
         game.Wait(0.7);
         return {game.Find("Buy"), PlatformPurchase, "currency_hard", 200};
     }},
    {"Pass", [](ShopTest& game) -> Transaction {
         game.TapAndWait("PassButton");
         game.TapAndWait("Activate");
         return {game.Find("Buy"), PlatformPurchase, "currency_hard", 0};
     }}};

struct StoreButtonTest : ShopTest, testing::WithParamInterface<StoreButton> {
    Transaction transaction;
    std::int64_t balance = 0;

    void SetUp() override {
        Begin(Veteran().Has("currency_soft", 5000));
        transaction = GetParam().prepare(*this);
        balance = Has(transaction.resourceId);
    }
    std::string Path() const { return transaction.request.substr(transaction.request.find(' ') + 1); }
    void ExpectDoneOnce() {
        Wait(1);
        EXPECT_EQ(CountRequests(transaction.request), 1);
        EXPECT_EQ(Has(transaction.resourceId), balance + transaction.change);
        EXPECT_EQ(GetService<BattlePassService>().OwnsBattlePass(), GetParam().name == std::string("Pass"));
        EXPECT_FALSE(IsOpen(UiId::ConnectionError));
        EXPECT_FALSE(HasSpinner());
        for (int press = 0; press < 4; ++press) GoBack();
        EXPECT_EQ(Topmost(), UiId::MainScreen);
    }
};

TEST_P(StoreButtonTest, SecondTapAndBackKeyChangeNothingWhileTheGatewayIsSlow) {
    {
        const vec2 pixel = ScreenCenter(*transaction.button);
        StalledReply slow(*this, Path());
        slow.Tap(pixel);
        slow.Tap(pixel);
        slow.WaitForRequest();
        for (int round = 0; round < 2; ++round) {
            slow.GoBack();
            slow.Tap(pixel);
        }
        EXPECT_TRUE(HasSpinner());
    }
    ExpectDoneOnce();
}

TEST_P(StoreButtonTest, DoubleTapCountsOnceAlthoughTheGatewayAnswersInBetween) {
    const vec2 pixel = ScreenCenter(*transaction.button);
    for (int tap = 0; tap < 2; ++tap) {
        TapAt(pixel);
        Wait(0.25);
    }
    ExpectDoneOnce();
}

TEST_P(StoreButtonTest, IsFinishedAlthoughEveryScreenClosesMeanwhile) {
    {
        StalledReply slow(*this, Path());
        slow.Tap(ScreenCenter(*transaction.button));
        slow.WaitForRequest();
        ui().CloseUntilRoot();
        slow.Frames(20);
    }
    ExpectDoneOnce();
}

TEST_P(StoreButtonTest, RefusalLeavesNoSpinnerAndChangesNoBalance) {
    gateway->Fail(Path(), {.status = 403});
    TapOn(*transaction.button);
    EXPECT_EQ(CountRequests(transaction.request), 1);
    EXPECT_FALSE(HasSpinner());
    EXPECT_EQ(Has(transaction.resourceId), balance);
    EXPECT_FALSE(failures.Take().empty());
}

TEST_P(StoreButtonTest, AbsentGatewayLeavesNoSpinnerAndChangesNoBalance) {
    gateway->Stop();
    TapOn(*transaction.button);
    WaitUntil("the spinner closes", [] { return !HasSpinner(); });
    EXPECT_EQ(Has(transaction.resourceId), balance);
    if (GetParam().probesConnection) See("Network Error!");
    Wait(3);
    EXPECT_LE(world.FindAll<ConnectionErrorDialogView>().size(), 1);
    failures.Take();
}

static std::string NameOfButton(const testing::TestParamInfo<StoreButton>& info) { return info.param.name; }
INSTANTIATE_TEST_SUITE_P(, StoreButtonTest, testing::ValuesIn(StoreButtons), NameOfButton);
INSTANTIATE_TEST_SUITE_P(Money, StoreButtonTest, testing::ValuesIn(ButtonsThatTakeMoney), NameOfButton);

struct MoneyTest : StoreButtonTest {};

TEST_P(MoneyTest, IsTakenOnceAlthoughTheReplyToTheDeliveryIsLost) {
    gateway->Rewrite("payments/consume/*", [](auto) { return ""; });
    TapOn(*transaction.button);
    EXPECT_FALSE(failures.Take().empty());
    ExpectDoneOnce();
}

INSTANTIATE_TEST_SUITE_P(, MoneyTest, testing::ValuesIn(ButtonsThatTakeMoney), NameOfButton);

TEST_F(ShopTest, DeliveryThatReachesTheGatewayTwiceShowsItsGoods) {
    Begin();
    OpenShop("Sunbeads");
    gateway->Rewrite("payments/consume/*", [&, isRepeated = std::make_shared<std::atomic<bool>>()](auto body) {
        if (isRepeated->exchange(true)) return body;
        const auto path = gateway->Requests().back().substr(std::string("POST ").size());
        return GetService<IHttpClient>().Send(RequestBuilder::Post(path)).Body;
    });
    TapOn(Tile("Sunbeads", 0));
    EXPECT_EQ(Has("currency_hard"), 140);
}

TEST_F(ShopTest, FailureBesideALostDeliveryIsReported) {
    Begin();
    gateway->Rewrite("payments/consume/*", [](auto) { return ""; });
    {
        StalledReply wallet(*this, "platform/payment/1/wallet");
        const auto purchase = GetService<IPaymentService>().PurchaseProductAsync(AsGuid("Pinch of Sunbeads"));
        wallet.WaitForRequest();
        gateway->Fail("player/merchant/wicker", {.status = 503});
        const auto stock = GetService<MerchantService>().GetByResourceIdAsync("currency_soft");
        wallet.WaitUntil("the player sees the failure", [] { return IsOpen(UiId::ConnectionError); });
    }
    Wait(1);
    EXPECT_EQ(Has("currency_hard"), 140);
    EXPECT_FALSE(failures.Take().empty());
}

TEST_F(ShopTest, OwnedPassIsNotPaidAgain) {
    Begin(Veteran());
    const auto buy = [this] {
        TapAndWait("PassButton");
        TapAndWait("Activate");
        TapAndWait("Buy");
    };
    // It was delivered without the game's knowledge.
    const auto pass = Await(GetService<BattlePassPayment>().Resolve());
    const auto paid = Await(GetService<IBillingAdapter>().PurchaseAsync(pass.Id));
    GetService<Gateway::ApiGatewayClient>().Payments().Consume(paid.PurchaseId);
    buy();
    EXPECT_TRUE(GetService<BattlePassService>().OwnsBattlePass());
    EXPECT_EQ(Topmost(), UiId::BattlePass);
    GoBack();

    // The gateway would sell the pass of its own month.
    clock.Advance(days(31) - minutes(10));
    const LateGateway late(minutes(30));
    Pass(minutes(20));
    buy();
    EXPECT_EQ(Topmost(), UiId::BattlePass);
    EXPECT_EQ(CountRequests(PlatformPurchase), 1);
}

TEST_F(ShopTest, GiftsTabChosenWhileLoadingIsKeptAndGiftsArriveWithTheAnswer) {
    Begin();
    {
        StalledReply slow(*this, "payments/catalog");
        slow.Tap(TapPoint("ShopButton"));
        slow.WaitForRequest();
        slow.Frames(20);
        EXPECT_TRUE(HasSpinner());
        In(UiId::ShopScreen, "GiftsTab/Sign").Get<Button>()->Click();
    }
    Wait(1.5);
    TapOn(Tile("Gifts", 0));
    CloseRewards();
}

TEST_F(ShopTest, ClosingWhileLoadingLeavesNoSpinner) {
    Begin();
    {
        StalledReply slow(*this, "payments/catalog");
        slow.Tap(TapPoint("ShopButton"));
        slow.WaitForRequest();
        ui().Close(ui().GetById(UiId::ShopScreen));
        slow.Frames(20);
    }
    Wait(1);
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(ServicesTest, BreakfastThatHasComeBackSinceAConnectionErrorIsNoLostReward) {
    Sandbox::LocalGateway gateway({.player = NewPlayer().Has("energy_campaign", 1).Has("currency_soft", 1000)});
    gateway.Fail("gachas/drawer/purchase", {.status = 503});
    {
        App app(data, gateway);
        app.EnterHub();
        for (const auto* tapped : {"GachaButton", "600", "Buy"}) app.TapAndWait(tapped);
        app.WaitFor(UiId::ConnectionError);
        app.failures.Take();
    }
    {
        Game game(data, gateway, std::chrono::hours(2));
        game.WaitFor("MainScreen");
        game.Wait(3);
        EXPECT_GT(Game::Has("energy_campaign"), 1);
        EXPECT_FALSE(game.IsOpen(UiId::RewardsScreen));
        for (const auto* tapped : {"GachaButton", "600", "Buy"}) game.TapAndWait(tapped);
        EXPECT_TRUE(game.IsOpen(UiId::RewardsScreen));
    }
    App app(data, gateway);
    app.WaitFor("MainScreen");
    app.Wait(3);
    EXPECT_FALSE(app.IsOpen(UiId::RewardsScreen)) << "what was earned after the error isn't lost either";
}

TEST_F(ShopTest, DamagedRecordOfALostReplyIsForgotten) {
    Begin();
    const auto key =
        "BalancesBeforeConnectionError." + GetService<IPlayerProfileService>().Model().Player().Id.ToString();
    Preferences::Set(key, R"({"currency_soft":"many"})");
    EXPECT_THROW(Await(GetService<LostRewards>().ShowAsync()), FormatException);
    EXPECT_EQ(Preferences::Text(key), "") << "or no later loss would be remembered";
}

TEST_F(ServicesTest, WhatAChestHeldWhoseReplyWasLostIsShownToItsPlayerUntilClosed) {
    Sandbox::LocalGateway gateway({.player = NewPlayer().Has("currency_soft", 1000)});
    Model::LootResults lost;
    gateway.Rewrite("gachas/drawer/purchase", [&](const std::string& body) {
        lost = FromJson<Model::LootResults>(body);
        return "";
    });
    {
        App app(data, gateway);
        app.EnterHub();
        for (const auto* tapped : {"GachaButton", "600", "Buy"}) app.TapAndWait(tapped);
        app.WaitFor(UiId::ConnectionError);
        app.failures.Take();
    }
    {
        const Sandbox::LocalGateway another({.player = NewPlayer().Has("currency_soft", 5000)});
        App app(data, another);
        app.WaitFor("MainScreen");
        app.Wait(3);
        EXPECT_FALSE(app.IsOpen(UiId::RewardsScreen)) << "of the first account";
    }
    {
        App app(data, gateway);
        app.WaitFor("Tap to open");
        GetService<IUiService>().CreateAndShow(UiId::ConnectionError);
        app.Wait(1);
    }
    {
        App app(data, gateway);
        app.WaitFor("Tap to open");
        app.TapAt(Screen::Get().size() / 2.f);
        app.WaitFor("+" + std::to_string(lost.Rewards.at(0).Quantity));
        app.Press(Key::Escape);
        app.Wait(1);
    }
    App app(data, gateway);
    app.WaitFor("MainScreen");
    app.Wait(3);
    EXPECT_FALSE(app.IsOpen(UiId::RewardsScreen));
}

TEST_F(ServicesTest, LevelReachedByALostReplyIsCelebratedAfterWhatItBrought) {
    Sandbox::LocalGateway gateway({.player = ShopTest::Veteran().Has("collectable_player_xp", 1590)});
    gateway.Rewrite("combat/quick/dungeon/*", [](auto) { return ""; });
    {
        App app(data, gateway);
        app.EnterHub();
        Container::Global().GetNew<AutoBattleCommand>()->ExecuteAsync("meadow_01", 1);
        app.WaitFor(UiId::ConnectionError);
        app.failures.Take();
    }
    App app(data, gateway);
    app.WaitFor("Tap to open");
    EXPECT_FALSE(app.IsOpen(UiId::PlayerLevelUp)); // its own rewards would be in the parcel, too
    app.Press(Key::Escape);
    app.WaitFor(UiId::PlayerLevelUp);
}

TEST_F(ServicesTest, PurchaseCutOffBeforeDeliveryArrivesOnceAtTheNextStart) {
    const auto stateFile = data.path / "gateway.json";
    {
        ShopTest game;
        game.Begin({}, stateFile);
        game.OpenShop("Sunbeads");
        {
            StalledReply payment(game, "platform/payment/1/purchase");
            payment.Tap(game.ScreenCenter(game.Tile("Sunbeads", 0)));
            payment.WaitForRequest();
        }
        game.gateway->Stop(); // after the platform's answer, and before the frame that asks for the goods
        game.WaitUntil("the spinner closes", [] { return !ShopTest::HasSpinner(); });
        EXPECT_EQ(game.Has("currency_hard"), 60);
        EXPECT_FALSE(game.failures.Take().empty());
    }
    const Sandbox::LocalGateway gateway({.stateFile = stateFile});
    for (const auto* run : {"second", "third"}) EXPECT_EQ(Game(data, gateway).Has("currency_hard"), 140) << run;
}

TEST_F(ServicesTest, PurchaseThatTheGatewayRefusesToDeliverStopsNothingAndIsNotPaidAgain) {
    const auto stateFile = data.path / "gateway.json";
    std::string paid;
    {
        ShopTest game;
        game.Begin({}, stateFile);
        paid = game.Await(GetService<IBillingAdapter>().PurchaseAsync(AsGuid("Pinch of Sunbeads"))).PurchaseId;
    }
    Sandbox::LocalGateway gateway({.stateFile = stateFile});
    gateway.Fail("payments/consume/" + paid, {.status = 404, .times = 1000});
    Game game(data, gateway);
    EXPECT_EQ(game.Await(game.payment().PurchaseProductAsync(AsGuid("Pinch of Sunbeads"))),
              Vantor::PurchaseStatus::Failed);
    EXPECT_THAT(gateway.Requests(), testing::Not(testing::Contains(PlatformPurchase)));
    game.Wait(1);
    EXPECT_TRUE(game.world.FindAll<ConnectionErrorDialogView>().empty());
    EXPECT_FALSE(game.failures.Take().empty());
}

TEST_F(ShopTest, OfferThatIsPaidWithoutAReplyIsDeliveredWhenTheShopOpensAgain) {
    Begin();
    OpenShop("Offers");
    TapOn(Tile("Offers", 0));
    gateway->Rewrite("platform/payment/1/purchase", [](auto) { return ""; });
    TapAndWait("Buy");
    gateway->Rewrite("platform/payment/1/purchase", nullptr);
    See("Network Error!");
    EXPECT_FALSE(failures.Take().empty());
    GoBack();
    GoBack();
    OpenShop("Offers");
    EXPECT_EQ(Has("currency_hard"), 260);
}

} // namespace Korvane::Client
