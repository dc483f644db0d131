#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "client/platform/adapters/IErasureAdapter.h"
#include "client/platform/adapters/IVantorAnalyticsAdapter.h"
#include "client/platform/adapters/SessionAdapter.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/data/Files.h"
#include "sandbox/LocalGateway.h"
#include "tests/client/PlatformTest.h"
#include "tests/common/ErrorMessageOf.h"
#include "tests/common/LoopbackServer.h"
#include <boost/json.hpp>

namespace Korvane::Client {
using namespace testing;

struct StartTest : PlatformTest {
    Sandbox::LocalGateway gateway;
};

TEST_F(StartTest, RestoresTheRegisteredPlayerOnTheNextRun) {
    gateway.Fail("platform/session/1/sessions/register", {.status = 503, .times = 2});
    std::string playerId;
    {
        PlatformRun app(clock, data, gateway);
        app.Await(app.vantor.Initialize());
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("registering new player (retryCount = 0)"),
                                                 HasSubstr("registering new player (retryCount = 1)")));
        EXPECT_THAT(app.loadingTexts, ElementsAre("Authenticating...", "Authenticating...", "Authenticating...",
                                                  "Initializing systems..."));
        playerId = app.vantor.SessionAdapter()->GetPlayerId();
    }
    PlatformRun app(clock, data, gateway);
    app.Await(app.vantor.Initialize());
    EXPECT_EQ(app.vantor.SessionAdapter()->GetPlayerId(), playerId);
    EXPECT_THAT(gateway.Requests(), Contains("POST platform/session/1/sessions/restore").Times(1));

    app.Await(app.vantor.Initialize()); // a second call starts over
    EXPECT_FALSE(app.billing.GetProducts().empty());
}

TEST_F(StartTest, RegistersWhenTheRefreshTokenIsOfNoUse) {
    const std::function<void(const std::filesystem::path&)> spoilers[] = {
        [](const auto& file) { ReplaceFile(file, "of-another-platform"); },
        [](const auto& file) { ReplaceFile(file, "\xff\xfe"); },
        [](const auto& file) { create_symlink(file.filename(), file); }, // a loop, which not even root can read
    };
    for (const auto& spoil : spoilers) {
        const TempFolder installation;
        PlatformRun app(clock, installation, gateway);
        const auto file = installation.path / "Publisher" / "Product" / "RefreshToken";
        create_directories(file.parent_path());
        spoil(file);
        app.Await(app.vantor.Initialize());
        EXPECT_EQ(gateway.Requests().end()[-3], "POST platform/session/1/sessions/register");
        failures.Take();
        EXPECT_TRUE(Vantor::Session::HasRestorableSession());
    }
}

/// A player who has registered with a platform that has many, so that a second registration would create a new one.
struct SessionTest : StartTest {
    SessionTest() { Start(); }
    void Start() {
        app.emplace(clock, data, gateway);
        app->settings.IsLocalGateway = false;
        app->Await(app->vantor.Initialize());
    }
    void Refuse(int times) { gateway.Fail("platform/session/1/sessions/restore", {.status = 401, .times = times}); }
    auto CountRegistrations() {
        return std::ranges::count(gateway.Requests(), "POST platform/session/1/sessions/register");
    }
    std::optional<PlatformRun> app;
};

TEST_F(SessionTest, RefusedRenewalKeepsThePlayer) {
    Refuse(1);
    clock.Advance(std::chrono::hours(24));
    for (int i = 0; i < 1000; ++i) app->Frame(); // it is renewed a minute later
    EXPECT_EQ(CountRegistrations(), 1);
    EXPECT_THAT(gateway.Requests(), Contains("POST platform/session/1/sessions/restore").Times(2));
}

TEST_F(SessionTest, RefusedStartKeepsThePlayer) {
    Refuse(SessionAdapter::MaxRetries - 1);
    Start();
    EXPECT_THAT(failures.Take(), SizeIs(SessionAdapter::MaxRetries - 1));
    EXPECT_EQ(CountRegistrations(), 1);
}

TEST_F(SessionTest, DamagedRefreshTokenRegistersNobody) {
    ReplaceFile(data.path / "Publisher" / "Product" / "RefreshToken", "\xff\xfe");
    app.emplace(clock, data, gateway);
    app->settings.IsLocalGateway = false;
    const auto starting = app->vantor.Initialize();
    for (int i = 0; i < 1000; ++i) app->Frame();
    EXPECT_FALSE(starting.done());
    EXPECT_EQ(app->loadingTexts.back(), "Failed to connect. Try again later...");
    EXPECT_THAT(failures.Take(), Each(HasSubstr("The refresh token is damaged.")));
    EXPECT_EQ(CountRegistrations(), 1);
}

TEST_F(SessionTest, ReplyWithoutARefreshTokenKeepsTheOldOne) {
    gateway.Rewrite("platform/session/1/sessions/restore", [](std::string body) {
        auto reply = boost::json::parse(body);
        reply.as_object().erase("RefreshToken");
        return boost::json::serialize(reply);
    });
    Start();
    Start();
    EXPECT_EQ(CountRegistrations(), 1);
}

TEST_F(StartTest, LogSaysWhatIsWrongWithTheSettings) {
    for (const auto& [spoil, reason] : {std::pair(
                                            +[](VantorSettings& settings) { settings.Secret = "another"; },
                                            "ErrorOtherReason: The client's secret is wrong."),
                                        {[](VantorSettings& settings) { settings.IdentityServerAddress.clear(); },
                                         "ErrorOtherReason: The settings have no IdentityServerAddress."}}) {
        PlatformRun app(clock, data, gateway);
        spoil(app.settings);
        const auto starting = app.vantor.Initialize();
        for (int i = 0; i < 1000; ++i) app.Frame();
        EXPECT_THAT(failures.Take(), Each(HasSubstr(reason)));
    }
}

TEST(PlatformClientTest, NamesTheStatusOfAProxysError) {
    for (const std::string page : {"<html>Bad gateway</html>", R"({"message":"Bad gateway"})"}) {
        LoopbackServer<> server;
        server.Get("/page", [&](const httplib::Request&, httplib::Response& response) {
            response.status = 502;
            response.set_content(page, "text/plain");
        });
        server.Start();
        Vantor::PlatformClient platform(server.Address());
        EXPECT_EQ(ErrorMessageOf([&] { platform.Get<json::value>("page"); }), "HTTP 502") << page;
    }
}

/// While it exists, nothing can be written to the platform's folder.
struct UnwritableFolder {
    explicit UnwritableFolder(const TempFolder& data) : link(data.path / "Publisher") {
        remove_all(link);
        create_symlink("missing/folder", link);
    }
    ~UnwritableFolder() { remove(link); }
    const std::filesystem::path link;
};

TEST_F(SessionTest, NewRefreshTokenIsSavedWhileTheAppIsPausedAlthoughTheDiskIsFullAtFirst) {
    gateway.Rewrite("platform/session/1/sessions/restore", [](std::string body) {
        auto reply = boost::json::parse(body);
        reply.as_object()["RefreshToken"] = "second";
        return boost::json::serialize(reply);
    });
    const auto pass = [&](TimeSpan span) {
        clock.Advance(span);
        for (int i = 0; i < 10; ++i) app->Frame();
    };
    app->world.Paused(); // a minimised window may be closed at any time
    {
        const UnwritableFolder full(data);
        pass(std::chrono::hours(24));
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("saving the refresh token")));
    }
    pass(std::chrono::minutes(1));
    EXPECT_EQ(ReadFile(data.path / "Publisher" / "Product" / "RefreshToken"), "second");
}

TEST_F(StartTest, EndsWhenANewPlayerCannotBeSaved) {
    const UnwritableFolder full(data);
    PlatformRun app(clock, data, gateway);
    EXPECT_THROW(app.Await(app.vantor.Initialize()), FileException);
}

TEST_F(StartTest, HoldsResultsBackWhileTheAppIsPaused) {
    PlatformRun app(clock, data, gateway);
    app.Await(app.vantor.Initialize());
    const auto buying = app.billing.PurchaseAsync(app.billing.GetProducts().front().VirtualProductId);
    app.world.Paused();
    for (int i = 0; i < 5; ++i) app.Frame();
    EXPECT_FALSE(buying.done());
    app.world.Resumed();
    EXPECT_EQ(app.Await(buying).Status, Vantor::PurchaseStatus::Succeeded);
    const auto& bought = app.vantor.VantorBilling()->GetConsumables().at(0);
    EXPECT_EQ(bought.Items, bought.PurchaseDetails.Product.Items);
    EXPECT_THAT(bought.Items, Not(IsEmpty()));
}

TEST_F(StartTest, DistinguishesCanceledFromFailedPurchases) {
    PlatformRun app(clock, data, gateway);
    app.Await(app.vantor.Initialize());
    const auto product = app.billing.GetProducts().front().VirtualProductId;
    const auto buy = [&](const Guid& id) { return app.Await(app.billing.PurchaseAsync(id)).Status; };

    gateway.Fail("platform/payment/1/purchase", {.status = 409, .name = "ErrorOperationCanceled"});
    EXPECT_EQ(buy(product), Vantor::PurchaseStatus::Canceled);
    gateway.Fail("platform/payment/1/purchase", {.status = 500});
    const auto failed = app.Await(app.billing.PurchaseAsync(product));
    EXPECT_EQ(failed.Status, Vantor::PurchaseStatus::Failed);
    EXPECT_EQ(failed.VirtualProductName, app.billing.GetProducts().front().VirtualProductName);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("failed to purchase product " + product.ToString())));
    gateway.Rewrite("platform/payment/1/purchase", [](auto) { return "{}"; });
    EXPECT_EQ(buy(product), Vantor::PurchaseStatus::Failed) << "a reply without a purchase is no payment";
    EXPECT_THAT(failures.Take(), SizeIs(1));
    EXPECT_THROW(buy(Guid::New()), ArgumentException);
}

TEST_F(StartTest, NeverCompletesWhenBillingKeepsFailing) {
    gateway.Fail("platform/payment/1/wallet", {.status = 500, .times = 3});
    PlatformRun app(clock, data, gateway);
    const auto starting = app.vantor.Initialize();
    for (int i = 0; i < 1000; ++i) app.Frame();
    EXPECT_FALSE(starting.done());
    EXPECT_EQ(app.loadingTexts.back(), "Failed to connect. Try again later...");
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("(RetryCount] = 0)"), HasSubstr("(RetryCount] = 1)"),
                                             HasSubstr("(RetryCount] = 2)")));
}

TEST_F(StartTest, FailedFetchKeepsTheLastConfiguration) {
    PlatformRun app(clock, data, gateway);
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

TEST_F(StartTest, RetriesAFailedAnalyticsUpload) {
    PlatformRun app(clock, data, gateway);
    app.Await(app.vantor.Initialize());
    gateway.Fail("platform/analytics/1/events", {});
    app.vantor.AnalyticsAdapter()->Log("app_start", {{"login_attempt", "1"}});
    for (int i = 0; i < 150; ++i) app.Frame(); // the first upload fails
    app.vantor.AnalyticsAdapter()->Log("session_started", {});
    app.world.Paused();
    for (int i = 0; i < 2; ++i) app.Frame();
    const auto events = gateway.AnalyticsEvents();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].Name, "app_start");
    EXPECT_EQ(events[0].Parameters.at("login_attempt"), "1");
    EXPECT_EQ(events[1].Name, "session_started");
}

TEST_F(StartTest, LoginFailsForABannedPlayer) {
    gateway.Fail("platform/session/1/sessions/register", {.status = 403, .times = 9, .name = "ErrorBanned"});
    PlatformRun app(clock, data, gateway);
    const auto starting = app.vantor.Initialize();
    EXPECT_THROW(app.Await(starting), LoginFailedException);
    EXPECT_THAT(failures.Take(), SizeIs(SessionAdapter::MaxRetries));
    EXPECT_LT(clock.Elapsed(), std::chrono::seconds(2)); // no backoff between the attempts
}

} // namespace Korvane::Client
