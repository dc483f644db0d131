#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "client/platform/adapters/IVantorAnalyticsAdapter.h"
#include "client/platform/adapters/SessionAdapter.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/LoopbackServer.h"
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

TEST_F(StartTest, WaitsForEverWhenTheStoreStaysClosed) {
    gateway.Fail("platform/payment/1/wallet", {.status = 500, .times = 3});
    PlatformRun app(clock, gateway.PlatformAddress());
    const auto starting = app.vantor.Initialize();
    for (int i = 0; i < 1000; ++i) app.Frame();
    EXPECT_FALSE(starting.done());
    EXPECT_EQ(app.loadingTexts.back(), "Failed to connect. Try again later...");
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("(RetryCount] = 0)"), HasSubstr("(RetryCount] = 1)"),
                                             HasSubstr("(RetryCount] = 2)")));
}

TEST_F(StartTest, KeepsTheLastConfiguration) {
    PlatformRun app(clock, gateway.PlatformAddress());
    app.Await(app.vantor.Initialize());
    auto& configuration = *app.vantor.AppConfigurationAdapter();
    const auto fetched = app.Await(configuration.Fetch());
    ASSERT_TRUE(fetched);
    EXPECT_TRUE(fetched->ForceFlushCache); // the gateway's game data is new to this player

    gateway.Fail("platform/configuration/1/fetch", {});
    EXPECT_FALSE(app.Await(configuration.Fetch()));
    EXPECT_EQ(configuration.ConfigurationModel(), fetched);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("Failed to grab vantor configuration: ErrorOther, ")));
}

TEST_F(StartTest, SendsEventsToThePlatform) {
    PlatformRun app(clock, gateway.PlatformAddress());
    app.Await(app.vantor.Initialize());
    gateway.Fail("platform/analytics/1/events", {});
    app.vantor.AnalyticsAdapter()->Log("app_start", {{"login_attempt", "1"}});
    for (int i = 0; i < 150; ++i) app.Frame(); // the first upload fails
    app.vantor.AnalyticsAdapter()->Log("session_started", {});
    app.world.Paused();
    app.Frame();
    const auto events = gateway.AnalyticsEvents();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].Name, "app_start");
    EXPECT_EQ(events[0].Parameters.at("login_attempt"), "1");
    EXPECT_EQ(events[1].Name, "session_started");
}

/// A platform that refuses.
struct RefusalTest : PlatformTest {
    LoopbackServer<> server;
    std::string code; // that it answers with
    RefusalTest() {
        server.Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
            response.status = request.path == refused ? 403 : 200;
            response.set_content(response.status == 200 ? R"({"AccessToken": "a", "RefreshToken": "r"})"
                                                        : R"({"Code": ")" + code + R"(", "Message": "No."})",
                                 "application/json");
        });
        server.Start();
    }
    std::string refused = "/session/1/sessions/register";
};

TEST_F(RefusalTest, EndsTheStartOfABannedPlayer) {
    code = "ErrorBanned";
    PlatformRun app(clock, server.Address() + "/");
    const auto starting = app.vantor.Initialize();
    EXPECT_THROW(
        try { app.Await(starting); } catch (const LoginFailedException& error) {
            EXPECT_STREQ(error.what(), "Vantor login failed, PlayerBanned");
            throw;
        },
        LoginFailedException);
    EXPECT_THAT(failures.Take(), SizeIs(SessionAdapter::MaxRetries));
    EXPECT_LT(clock.Elapsed(), std::chrono::seconds(2)); // there is no use in waiting between the tries
}

} // namespace Korvane::Client
