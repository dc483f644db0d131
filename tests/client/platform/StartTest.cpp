#include "client/platform/adapters/ISessionAdapter.h"
#include "sandbox/LocalGateway.h"
#include "tests/client/platform/PlatformTest.h"

namespace Korvane::Client {
using namespace testing;

struct StartTest : PlatformTest {
    Sandbox::LocalGateway gateway;
};

TEST_F(StartTest, RegistersAPlayerBuysAndIsKnownTheNextTime) {
    std::string playerId, purchaseId;
    {
        gateway.Fail("platform/session/1/sessions/register", {.status = 503, .times = 2});
        PlatformRun app(clock, gateway.PlatformAddress());
        app.Await(app.vantor.Initialize());
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("registering new player (retryCount = 0)"),
                                                 HasSubstr("registering new player (retryCount = 1)")));
        EXPECT_THAT(app.loadingTexts, ElementsAre("Authenticating...", "Authenticating...", "Authenticating...",
                                                  "Initializing systems..."));
        playerId = app.vantor.SessionAdapter()->GetPlayerId();

        const auto products = app.billing.GetProducts();
        ASSERT_FALSE(products.empty());
        EXPECT_EQ(products[0].LocalizedPrice, "$0.99");
        EXPECT_EQ(products[0].Items.at("currency_hard"), 80u);
        const auto purchase = app.Await(app.billing.PurchaseAsync(products[0].VirtualProductId));
        EXPECT_EQ(purchase.Status, Vantor::PurchaseStatus::Succeeded);
        purchaseId = purchase.PurchaseId;
    } // it ends before the game's gateway has heard of the purchase

    PlatformRun app(clock, gateway.PlatformAddress());
    app.Await(app.vantor.Initialize());
    EXPECT_EQ(app.vantor.SessionAdapter()->GetPlayerId(), playerId);
    EXPECT_TRUE(app.Await(app.billing.RefreshPurchases()));
    const auto consumables = app.billing.GetConsumables();
    ASSERT_EQ(consumables.size(), 1u);
    EXPECT_EQ(consumables[0].PurchaseId, purchaseId);
}

} // namespace Korvane::Client
