#pragma once
#include "client/foundation/screens/UiBlueprint.h"
#include "common/container/ServiceLocator.h"
#include "sandbox/LocalGateway.h"
#include "tests/Player.h"
#include "tests/common/TempFolder.h"

namespace Korvane::Client {
using namespace Common;
using namespace Engine;
class CharacterModel;
class IPaymentService;
class PlayerResourceService;

template <class T> T& GetService() { return ServiceLocator<T>::Service(); }

/// As if the server lacked every configuration that has defaults.
void RemoveOptionalConfigs(Sandbox::LocalGateway& gateway);

/// A data folder and a gateway, on which the game can be started repeatedly.
struct Installation : testing::Test {
    TempFolder data;
    Sandbox::LocalGateway gateway;
};

/// One run of the whole game, from its start until the player closes it.
struct App : Engine::Player {
    /// Set it before the start to play the tutorial. Otherwise a new installation has all its steps marked as done.
    bool playsTutorial = false;
    /// Set it before the start to get the store's popups over the hub.
    bool showsOffers = false;

    App() = default;
    App(const TempFolder& data, const Sandbox::LocalGateway& gateway);
    void TestBody() override {}

    void Start(const TempFolder& data, const Sandbox::LocalGateway& gateway);
    /// Only a new player is asked to.
    void AcceptTerms();
    /// Accepts the terms and waits for the hub.
    void EnterHub();
    using Player::WaitFor;
    void WaitFor(UiId id);

    static bool IsOpen(UiId id);
    /// The screen or dialog above all others.
    static UiId Topmost();
    static std::int64_t Has(const std::string& resourceId);
    static std::shared_ptr<CharacterModel> Hero(const std::string& name);
    /// The number of all heroes that there are.
    static std::string HeroCount();
};

/// For tests that play through the UI: a new installation and a gateway with the given player.
///
///     struct ShopTest : GameplayTest {};
///
///     TEST_F(ShopTest, SellsWhatThePlayerCanPay) {
///         Begin(Sandbox::NewPlayer().Has("currency_hard", 50));
///         Tap("Shop");
///         WaitFor(UiId::ShopScreen);
///         Picture("shop");
///     }
struct GameplayTest : App {
    TempFolder data;
    std::optional<Sandbox::LocalGateway> gateway;

    /// Starts the gateway and the game, and enters the hub.
    void Begin(Sandbox::NewPlayer player = {}, std::filesystem::path stateFile = {});
    /// As in `BeginWith({.featureGates = {{"Shop", FeatureGateState::ComingSoon}}})`.
    void BeginWith(Sandbox::GatewayOptions options);
    std::ptrdiff_t CountRequests(const std::string& request);
};

/// A run that has finished its start-up, for tests of services.
struct Game : App {
    /// `later` advances the clock before the start, to simulate a later run.
    Game(const TempFolder& data, const Sandbox::LocalGateway& gateway, TimeSpan later = {});

    IPaymentService& payment();
    PlayerResourceService& balances();
    void Give(const std::string& resourceId, int difference);
};

/// For tests that create their own gateway and `Game`.
struct ServicesTest : testing::Test {
    const ManualClock clock{DateTime(2030, 1, 1)}; // dates the gateway's new player; each game has its own
    const ClockScope programClock{clock};
    const TempFolder data;
};

} // namespace Korvane::Client
