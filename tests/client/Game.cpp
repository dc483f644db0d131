/*
 * Launches the client against a local gateway and gives tests the means to wait for screens and
 * read the game's state. The App constructor, GameplayTest and Game all go through App::Start.
 * GameplayTest then goes on into the hub, while Game only waits until the start is complete. The
 * queries ask the client's services, so they need a started game.
 */
#include "tests/client/Game.h"
#include "client/foundation/screens/IUiService.h"
#include "client/platform/VantorSettings.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/tutorial/FtueSteps.h"
#include "client/start/Bootstrapper.h"
#include "client/start/CoreInstaller.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "engine/assets/Resources.h"
#include "engine/device/Folders.h"
#include <set>

namespace Korvane::Client {

// Filters the gateway's answer to configs down to six documents, so that a test can see how the
// client copes without the rest.
void RemoveOptionalConfigs(Sandbox::LocalGateway& gateway) {
    gateway.Rewrite("configs", [](const std::string& body) {
        const std::set<std::string> needed{"PlayerLevelingConfig", "PlayerResourcesConfig", "LevelingConfig",
                                           "StarRatingConfig",     "AscensionConfig",       "HybridCombatConfig"};
        auto documents = FromJson<std::vector<json::value>>(body);
        std::erase_if(documents, [&](const auto& each) { return !needed.contains(each.at("Id").as_string().c_str()); });
        return ToJson(documents);
    });
}

App::App(const TempFolder& data, const Sandbox::LocalGateway& gateway) { Start(data, gateway); }

// Reads playsTutorial and showsOffers, so both have to be set before the call. The data folder
// comes first, so that whatever starts afterwards finds its files there.
void App::Start(const TempFolder& data, const Sandbox::LocalGateway& gateway) {
    Engine::Folders::SetData(data.path);
    RegisterClient();
    // Emptied before StartGame, so that the game begins with no tutorial steps to play.
    if (!playsTutorial) Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps.clear();
    ConnectTo(gateway.Address(), gateway.PlatformAddress(), gateway.Secret());
    StartGame();
    GetService<StorePopups>().IsEnabled = showsOffers;
}

void App::AcceptTerms() {
    WaitFor("Accept");
    // Gives the dialog a moment to settle between the button's appearance and the tap.
    Wait(0.6);
    Tap("Accept");
}

void App::EnterHub() {
    AcceptTerms();
    WaitFor("MainScreen");
    // The main screen can exist while the loading screen still covers it, so waiting for the first
    // alone would let taps come too early.
    WaitUntil("the loading screen closes", [] { return !IsOpen(UiId::InitialLoadingOverlay); });
    Wait(1);
}

void App::WaitFor(UiId id) {
    WaitUntil(std::string(NameOf(id)) + " opens", [id] { return IsOpen(id); });
    // Unlike a bare check with IsOpen, this gives the screen half a second to settle before the
    // caller goes on.
    Wait(0.5);
}

bool App::IsOpen(UiId id) { return bool(GetService<IUiService>().GetById(id)); }

// Without any screen the result is DefaultUi, so callers can compare it without a null check.
UiId App::Topmost() {
    const auto current = GetService<IUiService>().Current();
    return current ? current->Blueprint().Id : UiId::DefaultUi;
}

std::int64_t App::Has(const std::string& resourceId) { return GetService<IResourceFacade>().Get(resourceId).Amount(); }

std::shared_ptr<CharacterModel> App::Hero(const std::string& name) {
    return GetService<ICharacterService>().GetByCharacterId(AsGuid(name));
}

std::string App::HeroCount() { return std::to_string(GetService<ICharacterService>().GetHeroes().size()); }

void GameplayTest::Begin(Sandbox::NewPlayer player, std::filesystem::path stateFile) {
    BeginWith({.stateFile = std::move(stateFile), .player = std::move(player)});
}

void GameplayTest::BeginWith(Sandbox::GatewayOptions options) {
    // A fixed seed makes runs repeatable; a test that brings its own keeps it.
    if (!options.seed) options.seed = 1;
    gateway.emplace(std::move(options));
    // The gateway has to exist by now, since Start connects to its address.
    Start(data, *gateway);
    EnterHub();
}

std::ptrdiff_t GameplayTest::CountRequests(const std::string& request) {
    return std::ranges::count(gateway->Requests(), request);
}

// The clock moves before the start, so the game launches at the later time. The terms are left for
// the test to accept.
Game::Game(const TempFolder& data, const Sandbox::LocalGateway& gateway, TimeSpan later) {
    clock.Advance(later);
    Start(data, gateway);
    WaitUntil("the game has started", Bootstrapper::IsStarted);
}

IPaymentService& Game::payment() { return GetService<IPaymentService>(); }

PlayerResourceService& Game::balances() { return GetService<PlayerResourceService>(); }

// The service takes the new balance, not the change: with 50 in hand, a difference of -20 is
// passed on as 30.
void Game::Give(const std::string& resourceId, int difference) {
    const auto after = std::make_shared<PlayerResource>();
    after->ResourceId = resourceId;
    after->Amount = Has(resourceId) + difference;
    balances().UpdateWithResults({after}, AnalyticsEventSource::MerchantShop);
}

} // namespace Korvane::Client
