#include "client/services/payment/PaymentService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/offers/OfferPromotionDialogView.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "tests/client/store/ShopTest.h"
#include <regex>

namespace Korvane::Client {
using namespace std::chrono_literals;

/// A run with the store's popups.
struct ShopRun : App {
    ShopRun(const TempFolder& data, const Sandbox::LocalGateway& gateway) {
        showsOffers = true;
        Start(data, gateway);
    }
};

TEST_F(ServicesTest, PromotionSellsOnceAndThenTheStartOffersThePass) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Level(3)}};
    {
        ShopRun run(data, gateway);
        run.EnterHub();
        run.WaitFor(UiId::OfferPromotionDialog);
        EXPECT_EQ(HubTest::TextOf(UiId::OfferPromotionDialog, "Remaining/Time"), "06d 23h 59m");
        const auto cocoa = run.Has("item_xp_potion");
        run.Tap("Buy");
        run.Wait(1);
        EXPECT_EQ(run.Has("currency_hard"), 260);
        EXPECT_EQ(run.Has("item_xp_potion"), cocoa + 30);
        EXPECT_EQ(run.Has("token_tilly"), 20);
        EXPECT_EQ(run.Topmost(), UiId::MainScreen);
        run.See("200 × Sunbeads, 30 × Cocoa, 20 × Tilly Stokes Token");
    }
    ShopRun run(data, gateway);
    run.WaitUntil("a popup opens", [&] { return run.Sees("Accept") || run.Sees("Buy"); });
    if (run.Sees("Accept")) run.EnterHub();
    run.WaitFor(UiId::BattlePassPurchaseDialog);
    EXPECT_FALSE(run.IsOpen(UiId::OfferPromotionDialog));
}

TEST_F(ShopTest, PromotedOfferEndsAfterSevenDays) {
    showsOffers = true;
    Begin();
    WaitFor(UiId::OfferPromotionDialog);
    Pass(25h);
    See("05d 22h 59m");
    Pass(std::chrono::days(6));
    See("Expired");
    EXPECT_FALSE(In(UiId::OfferPromotionDialog, "Buy").Get<Button>()->interactable);
    GoBack();
    const auto products = Await(GetService<IPaymentService>().GetProductsAsync());
    EXPECT_EQ(std::ranges::count(products, "The Welcome Basket", &IProduct::Name), 0);
    EXPECT_EQ(std::ranges::count(products, "The Mending Basket", &IProduct::Name), 1);
}

TEST_F(ShopTest, PromotionComesOnceInARunAndStaysOpenAfterAFailedPurchase) {
    showsOffers = true;
    Begin();
    WaitFor(UiId::OfferPromotionDialog);
    gateway->Fail("platform/payment/1/purchase", {.status = 403});
    TapAndWait("Buy");
    EXPECT_EQ(failures.Take().size(), 1);
    EXPECT_EQ(Topmost(), UiId::OfferPromotionDialog);
    GoBack();
    EXPECT_FALSE(Await(GetService<OfferPromotionLoader>().TryShowAsync()));
    EXPECT_THAT(Reported("offer_popup_action", {"action"}), testing::ElementsAre("ClickToBuy", "Fail", "Close"));
}

TEST_F(ShopTest, PromotionFollowsWhenTheLevelUpDialogIsOpen) {
    showsOffers = true;
    Begin(NewPlayer().Has("collectable_player_xp", 136)); // for two levels
    Wait(3);
    EXPECT_TRUE(IsOpen(UiId::OfferPromotionDialog));
    const auto levelUps = std::ranges::count_if(
        world.FindAll<UiBase>(), [](const auto& ui) { return ui->Blueprint().Id == UiId::PlayerLevelUp; });
    EXPECT_EQ(levelUps, 2);
}

TEST_F(ShopTest, PromotionPicturesWhatTheOfferContains) {
    Begin();
    auto offer = Await(GetService<IPaymentService>().GetProductAsync(AsGuid("The Welcome Basket")));
    offer.Resources = {{"currency_hard", 12}, {"token_tilly", 34}};
    ui().CreateAndShow<OfferPromotionDialogView>(UiId::OfferPromotionDialog).Set(offer, "");
    Wait(0.7);
    EXPECT_EQ(TextOf(UiId::OfferPromotionDialog, "currency_hard/Amount"), "12");
    EXPECT_EQ(TextOf(UiId::OfferPromotionDialog, "token_tilly/Amount"), "34");
    EXPECT_FALSE(In(UiId::OfferPromotionDialog, "item_xp_potion").active());
}

TEST_F(ShopTest, PromotionShowsAnOldPriceAndFurtherRewards) {
    Begin();
    auto& dialog = ui().CreateAndShow<OfferPromotionDialogView>(UiId::OfferPromotionDialog);
    dialog.Set(Await(GetService<IPaymentService>().GetProductAsync(AsGuid("The Mending Basket"))), "$9.99");
    dialog.AddResource(GetService<IResourceFacade>().Get("currency_soft").Blueprint->IconAssetPath, 50);
    Wait(0.7);
    See("$9.99");
    EXPECT_EQ(TextOf(UiId::OfferPromotionDialog, "Rewards/Amount"), "50");
}

TEST_F(ShopTest, OfferWithoutACapIsNotPromoted) {
    Begin();
    gateway->Rewrite("payments/catalog", [](const std::string& body) {
        return std::regex_replace(body, std::regex(R"re(("PurchaseCap":\s*)\d+)re", std::regex::icase), "$010");
    });
    EXPECT_THROW(Await(GetService<OfferPromotionLoader>().TryShowAsync()), ArgumentNullException);
    EXPECT_FALSE(IsOpen(UiId::OfferPromotionDialog));
}

} // namespace Korvane::Client
