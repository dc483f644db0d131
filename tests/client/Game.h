#pragma once
#include "client/foundation/start/Bootstrapper.h"
#include "client/foundation/start/CoreInstaller.h"
#include "client/heroes/resources/PlayerResourceService.h"
#include "client/platform/VantorSettings.h"
#include "client/store/payment/PaymentService.h"
#include "common/container/ServiceLocator.h"
#include "engine/device/Folders.h"
#include "sandbox/LocalGateway.h"
#include "tests/Player.h"
#include "tests/common/TempFolder.h"

namespace Korvane::Client {

template <class T> T& The() { return ServiceLocator<T>::Service(); }

/// One run of the whole game, as soon as its services are ready.
struct Game : Engine::Player {
    /// `later` is the time since the first run could have begun.
    Game(const TempFolder& data, const Sandbox::LocalGateway& gateway, TimeSpan later = {}) {
        clock.Advance(later);
        Engine::Folders::SetData(data.path);
        RegisterClient();
        const auto settings = VantorSettingsLoader().Load();
        settings->ServerAddress = gateway.Address();
        settings->IdentityServerAddress = gateway.PlatformAddress();
        StartGame();
        while (!Bootstrapper::IsStarted() && world.realTime < 60) Frame();
    }
    void TestBody() override {}

    template <class T> T Await(const Task<T>& task) {
        for (const double end = world.realTime + 60; !task.done() && world.realTime < end;) Frame();
        return task.Result();
    }
    IPaymentService& payment() { return The<IPaymentService>(); }
    PlayerResourceService& balances() { return The<PlayerResourceService>(); }
    std::int64_t Has(const std::string& resourceId) {
        const auto balance = balances().Get(resourceId);
        return balance ? balance->Amount : 0;
    }
    void Give(const std::string& resourceId, int difference) {
        const auto after = std::make_shared<PlayerResource>();
        after->ResourceId = resourceId;
        after->Amount = Has(resourceId) + difference;
        balances().UpdateWithResults({after}, AnalyticsEventSource::MerchantShop);
    }
};

/// For games against a local gateway.
struct ServicesTest : testing::Test {
    const ManualClock clock{DateTime(2030, 1, 1)}; // until the game has its own: the player begins with it
    const ClockScope programClock{clock};
    const TempFolder data;
};

} // namespace Korvane::Client
