#include "client/store/payment/PaymentService.h"
#include "tests/client/store/ShopTest.h"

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
    const Sandbox::LocalGateway gateway;
    {
        ShopRun run(data, gateway);
        run.EnterHub();
        run.WaitFor(UiId::OfferPromotionDialog);
        EXPECT_EQ(HubTest::TextOf(UiId::OfferPromotionDialog, "Remaining/Time"), "06d 23h 59m");
        run.Tap("Buy");
        run.Wait(1);
        EXPECT_EQ(ShopTest::Has("currency_hard"), 260);
        EXPECT_EQ(ShopTest::Has("token_tilly"), 20);
        EXPECT_EQ(HubTest::Topmost(), UiId::MainScreen);
    }
    ShopRun run(data, gateway);
    run.WaitUntil("a popup opens", [&] { return run.Sees("Accept") || run.Sees("Buy"); });
    if (run.Sees("Accept")) run.EnterHub();
    run.WaitFor(UiId::BattlePassPurchaseDialog);
    EXPECT_FALSE(HubTest::ui().GetById(UiId::OfferPromotionDialog));
}

TEST_F(ShopTest, PromotedOfferEndsAfterSevenDays) {
    showsOffers = true;
    Begin();
    WaitFor(UiId::OfferPromotionDialog);
    Pass(std::chrono::days(7));
    See("Expired");
    EXPECT_FALSE(In(UiId::OfferPromotionDialog, "Buy").Get<Button>()->interactable);
    GoBack();
    const auto products = Await(GetService<IPaymentService>().GetProductsAsync());
    EXPECT_EQ(std::ranges::count(products, "The Welcome Basket", &IProduct::Name), 0);
    EXPECT_EQ(std::ranges::count(products, "The Mending Basket", &IProduct::Name), 1);
}

} // namespace Korvane::Client
