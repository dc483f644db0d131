#include "client/foundation/time/IDateTimeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/resources/ResourceRechargerService.h"
#include "common/events/SignalBus.h"
#include "gateway/ApiGatewayClient.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;
using std::chrono::minutes, std::chrono::seconds;

namespace {
struct NetworkClock : IDateTimeService {
    DateTime now;
    DateTime CurrentUtcTime() const override { return now; }
};

/// Records the recharge signals; two of its handlers throw.
struct Listener {
    std::vector<std::int64_t> caps;
    std::vector<TimeSpan> times;
    void OnBalance(const PlayerResourceChangedSignal&) { throw InvalidOperationException("The subscriber failed."); }
    void OnCap(const ResourceCapChangedSignal& signal) {
        caps.push_back(signal.Cap);
        throw InvalidOperationException("The subscriber failed.");
    }
    void OnTime(const ResourceTimeUntilRechargeChangedSignal& signal) { times.push_back(signal.Current); }
};
} // namespace

struct ResourcesTest : Test {
    const TempFolder data;
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Level(7)}};
    Game game{data, gateway};
    NetworkClock clock;
    SignalBus signals;
    Listener listener;
    PlayerResourceService balances{GetService<Gateway::ApiGatewayClient>(), GetService<IPlayerProfileService>(), clock,
                                   signals};

    ResourcesTest() {
        signals.Declare<PlayerResourceChangedSignal>();
        signals.Declare<ResourceCapChangedSignal>();
        signals.Declare<ResourceTimeUntilRechargeChangedSignal>();
        signals.Subscribe<PlayerResourceChangedSignal>({listener, &Listener::OnBalance});
        signals.Subscribe<ResourceCapChangedSignal>({listener, &Listener::OnCap});
        signals.Subscribe<ResourceTimeUntilRechargeChangedSignal>({listener, &Listener::OnTime});
    }
    std::shared_ptr<PlayerResource> Energy(std::int64_t amount, const char* lastRecharge) {
        const auto energy = std::make_shared<PlayerResource>();
        energy->ResourceId = "energy_campaign";
        energy->Amount = amount;
        energy->LastRecharge = DateTime::Parse(lastRecharge);
        return energy;
    }
};

TEST_F(ResourcesTest, EnergyRechargesByNetworkTime) {
    ResourceRechargerService recharger(GetService<Gateway::ApiGatewayClient>(), GetService<IPlayerProfileService>(),
                                       balances, clock, signals);
    clock.now = DateTime::Parse("2040-05-01T10:07:30Z");
    game.Await(recharger.InitializeAsync()); // the player has no energy yet
    EXPECT_EQ(balances.Get("energy_campaign"), nullptr);

    const auto tick = [&] {
        for (int frames = 0; frames < 12; ++frames) recharger.Tick();
    };
    const auto buttons = std::make_shared<PlayerResource>();
    buttons->ResourceId = "currency_soft";
    balances.UpdateWithResults({Energy(3, "2040-05-01T07:00:00Z"), buttons}, AnalyticsEventSource::None);
    EXPECT_THAT(balances.GetRange({"unknown", "currency_soft"}), ElementsAre(nullptr, buttons));
    tick();
    EXPECT_EQ(balances.Get("energy_campaign")->Amount, 3 + 37);
    EXPECT_THAT(listener.times, ElementsAre(minutes(2) + seconds(31)));
    clock.now = DateTime::Parse("2040-05-01T12:00:00Z");
    tick();
    EXPECT_EQ(balances.Get("energy_campaign")->Amount, 57); // full: 50 and the player's level
    EXPECT_EQ(listener.times.size(), 1u);

    listener.caps.clear();
    auto profile = *GetService<IPlayerProfileService>().Model().PlayerProfile.Value();
    ++profile.Level;
    GetService<IPlayerProfileService>().Model().PlayerProfile.Set(std::make_shared<PlayerProfile>(profile));
    EXPECT_THAT(listener.caps, ElementsAre(58));
    EXPECT_THAT(game.failures.Take(), Each(HasSubstr("The subscriber failed.")));
}

TEST_F(ResourcesTest, CalculatesTheTimeUntilRecharge) {
    const ResourceRechargerService recharger(GetService<Gateway::ApiGatewayClient>(),
                                             GetService<IPlayerProfileService>(), balances, clock, signals);
    struct Case {
        std::int64_t minutesAStep;
        const char *last, *now;
        TimeSpan left;
    };
    for (const auto& [rate, last, now, left] :
         {Case{5, "2040-05-01T10:00:00Z", "2040-05-01T10:07:30Z", minutes(2) + seconds(31)},
          Case{5, "2040-05-01T07:00:00Z", "2040-05-01T10:02:00Z", minutes(3) + seconds(1)},
          Case{90, "2040-05-01T09:00:00Z", "2040-05-01T10:20:00Z", minutes(10) + seconds(1)}}) {
        clock.now = DateTime::Parse(now);
        Resource resource;
        resource.RechargeRate = rate;
        resource.DefaultCap = 50;
        EXPECT_EQ(recharger.CalculateTimeUntilRecharge(resource, *Energy(56, last)), left);
        EXPECT_FALSE(recharger.CalculateTimeUntilRecharge(resource, *Energy(57, last)));
    }
}

} // namespace Korvane::Client
