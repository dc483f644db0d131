#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/Install.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "client/heroes/resources/PlayerResourceService.h"
#include "client/heroes/roster/ICharacterService.h"
#include "client/heroes/roster/TeamService.h"
#include "client/platform/AppEnvFactory.h"
#include "client/platform/Install.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "common/container/Container.h"
#include "common/container/Services.h"
#include "common/events/SignalBus.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "sandbox/LocalGateway.h"
#include "tests/client/platform/PlatformTest.h"

namespace Korvane::Client {
using namespace testing;

/// A player who has signed in, and what the platform hears of him.
struct GameAnalytics : PlatformTest {
    const Sandbox::LocalGateway backend;
    SignalBus bus;
    Gateway::ErrorHandlingHttpClient http{backend.Address(), bus};
    const Gateway::ApiGatewayClient gateway{http, data.path};
    GlobalStateService globalState;
    Container container;
    PlatformRun app{clock, backend.PlatformAddress()};
    std::vector<std::shared_ptr<ITickable>> ticking;
    Subscription ticks;

    GameAnalytics() {
        bus.Declare<Gateway::HttpClientErrorSignal>();
        container.Use(bus);
        container.Use<ISignalBusAdapter>(bus);
        container.Use(http);
        container.Use(gateway);
        container.Use(globalState);
        container.Use<IVantorService>(app.vantor);
        InstallAnalytics(container);
        InstallPlayerProfile(container);
        InstallResources(container);
        InstallCharacters(container);
        container.Publish();

        app.Await(app.vantor.Initialize());
        app.Await(gateway.AuthAsync(app.vantor.SessionAdapter()->GetAccessToken(), AppEnvFactory::Create()));
        app.Await(container.Get<IPlayerProfileService>().UpdatePlayerProfileAsync());
        app.Await(container.Get<PlayerResourceService>().CacheAllAsync());
        app.Await(container.Get<ICharacterService>().CacheAllAsync());
        app.Await(container.Get<TeamService>().CacheAllAsync());
        for (const auto& service : container.GetAll<IInitializable>()) service->Initialize();
        ticking = container.GetAll<ITickable>();
        ticks = app.world.Ticked.Subscribe([this] {
            for (const auto& service : ticking) service->Tick();
        });
    }

    void Change(const std::string& resourceId, int difference) {
        auto& balances = container.Get<PlayerResourceService>();
        const auto before = balances.Get(resourceId);
        const auto after = before ? std::make_shared<PlayerResource>(*before) : std::make_shared<PlayerResource>();
        after->ResourceId = resourceId;
        after->Amount += difference;
        balances.UpdateWithResults({after}, AnalyticsEventSource::MerchantShop);
    }
    /// What the platform has got since the last call.
    std::vector<Sandbox::AnalyticsEvent> Sent() {
        for (int i = 0; i < 10; ++i) app.Frame();
        app.world.Paused();
        app.Frame();
        auto events = backend.AnalyticsEvents();
        events.erase(events.begin(), events.begin() + known);
        known += events.size();
        return events;
    }
    std::size_t known = 0;
};

TEST_F(GameAnalytics, ReportWhatChangesInThePlayersPurse) {
    Change("currency_soft", 250);
    Change("currency_soft", -50);
    Change("token_bram", 5);
    Change("token_bram", -5);
    const auto sent = Sent();
    std::vector<std::string> told;
    for (const auto& [name, parameters, time] : sent)
        if (name != "hero_token_received")
            told.push_back(name + " " + parameters.at("change_type") + " " + parameters.at("value"));
    EXPECT_THAT(told, ElementsAre("currency_changed Gained 250", "currency_changed Spent 50", "token_changed Gained 5",
                                  "token_changed Spent 5"));

    const auto received = std::ranges::find(sent, "hero_token_received", &Sandbox::AnalyticsEvent::Name);
    ASSERT_NE(received, sent.end());
    const auto& parameters = received->Parameters;
    EXPECT_EQ(parameters.at("source"), "MerchantShop");
    EXPECT_THAT(parameters.at("active_ability"), HasSubstr("_1,"));
    EXPECT_EQ(parameters.at("player_level"), "1");
    EXPECT_EQ(parameters.at("total_hero"), "12");
    EXPECT_THAT(parameters.at("strongest_team"), HasSubstr("Bram"));
    EXPECT_EQ(parameters.at("sc"), std::to_string(container.Get<PlayerResourceService>().Get("currency_soft")->Amount));
    EXPECT_EQ(parameters.at("has_battle_pass"), "False");
}

} // namespace Korvane::Client
