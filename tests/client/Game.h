#pragma once
#include "client/foundation/start/Bootstrapper.h"
#include "client/foundation/start/CoreInstaller.h"
#include "client/foundation/ui/IUiService.h"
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

/// An installation of the game, which can be started again and again.
struct Installation : testing::Test {
    TempFolder data;
    Sandbox::LocalGateway gateway;
};

/// One run of the whole game, from its start until the player closes it.
struct App : Engine::Player {
    App() = default;
    App(const TempFolder& data, const Sandbox::LocalGateway& gateway) { Start(data, gateway); }
    void TestBody() override {}

    void Start(const TempFolder& data, const Sandbox::LocalGateway& gateway) {
        Engine::Folders::SetData(data.path);
        RegisterClient();
        ConnectTo(gateway.Address(), gateway.PlatformAddress());
        StartGame();
    }
    /// As a new player, who accepts the terms.
    void EnterHall() {
        WaitFor("Accept");
        Wait(0.6);
        Tap("Accept");
        WaitFor("Hall");
        Wait(1); // the loading screen leaves
    }
    using Player::WaitFor;
    void WaitFor(UiId id) {
        WaitUntil(std::string(NameOf(id)) + " opens", [id] { return bool(The<IUiService>().GetById(id)); });
        Wait(0.5);
    }
};

/// For tests that play: a new installation, and a gateway that knows the player.
///
///     struct ShopTest : PlayedGame {};
///
///     TEST_F(ShopTest, SellsWhatThePlayerCanPay) {
///         Begin(Sandbox::NewPlayer().Has("currency_hard", 50));
///         Tap("Shop");
///         WaitFor(UiId::ShopScreen);
///         Picture("shop");
///     }
struct PlayedGame : App {
    TempFolder data;
    std::optional<Sandbox::LocalGateway> gateway;

    /// Brings the player to the hall.
    void Begin(Sandbox::NewPlayer player = {}, std::filesystem::path stateFile = {}) {
        gateway.emplace(
            Sandbox::GatewayOptions{.stateFile = std::move(stateFile), .seed = 1, .player = std::move(player)});
        Start(data, *gateway);
        EnterHall();
    }
    auto CountRequests(const std::string& request) { return std::ranges::count(gateway->Requests(), request); }
};

/// A run whose services are ready, for tests of what they do.
struct Game : App {
    /// `later` is the time since the first run could have begun.
    Game(const TempFolder& data, const Sandbox::LocalGateway& gateway, TimeSpan later = {}) {
        clock.Advance(later);
        Start(data, gateway);
        WaitUntil("the game has started", Bootstrapper::IsStarted);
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
