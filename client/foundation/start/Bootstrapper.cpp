/*
 * Takes the app from launch to the main scene: it signs in, loads the player, the map and the
 * offers, asks for consents on a first run, and moves the tutorial past its opening steps. The
 * stages are awaited one after another, but the asset download is started in LoadOffers, runs
 * alongside and is awaited in Start. An exception from a stage leaves Start before the started
 * flag is set, so no scene is loaded and the overlay isn't hidden.
 */
#include "client/foundation/start/Bootstrapper.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/gates/FeatureGateService.h"
#include "client/foundation/gates/ForceFlushCacheGate.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/start/AuthService.h"
#include "client/foundation/start/BootstrapperOverlay.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "client/heroes/resources/PlayerResourceService.h"
#include "client/heroes/resources/ResourceRechargerService.h"
#include "client/heroes/roster/ICharacterService.h"
#include "client/heroes/roster/TeamService.h"
#include "client/main/events/EventService.h"
#include "client/main/quests/DailyQuestService.h"
#include "client/map/dungeons/DungeonService.h"
#include "client/map/islands/IslandService.h"
#include "client/map/nodes/MapNodeService.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "client/platform/analytics/ActionAnalytics.h"
#include "client/platform/analytics/Events.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/store/battlepass/BattlePassService.h"
#include "client/store/exchange/PurchaseService.h"
#include "client/store/gacha/GachaService.h"
#include "client/store/payment/PaymentService.h"
#include "client/tutorial/FtueService.h"
#include "common/container/ServiceLocator.h"
#include "common/data/ConfigHandler.h"
#include "common/errors/Finally.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include "engine/device/Device.h"
#include "engine/frame/World.h"
#include "gateway/ApiGatewayClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

template <class T> static T& The() { return ServiceLocator<T>::Service(); }

// Kept in the World, not in a Bootstrapper, and false until Start sets it.
struct StartedServices {
    bool all = false;
};
bool Bootstrapper::IsStarted() { return World::Get().Part<StartedServices>().all; }

Task<> Bootstrapper::Start() {
    Device::ReportCrashes();
    _overlay->Show();
    co_await InitializeServices();
    // Means that the services are loaded, not that the start is over: consents and the asset
    // download may still be pending.
    World::Get().Part<StartedServices>().all = true;
    The<SessionAnalyticsController>(); // reports from now on
    // IsFirstTime is asked only after InitializeServices, which creates the tutorial's model at
    // its end. The overlay stays up during the questions.
    if (_ftueService.IsFirstTime()) co_await AskForConsents();
    _overlay->Hide();
    // The download may have begun long before; the first scene must not load until it has ended.
    co_await The<IAssetsDownloader>().SyncEnded();
    PassFirstTimeSteps();
    LoadFirstScene();
}

// ---- the services. Each finds what those before it have read.

Task<> Bootstrapper::InitializeServices() {
    // Logs when this scope is left, by an exception too, so a failed start is also timed. The
    // start time is captured here, before the first stage.
    const Finally measured([&clock = DateTimeProvider::Current(), start = DateTimeProvider::Current().Elapsed()] {
        const auto taken = (clock.Elapsed() - start) / std::chrono::milliseconds(1);
        Log::Instance().Info("#Bootstrapper#", fmt::format("start time {}ms", taken));
    });
    // Both handlers below report through this and rethrow, so that Start stops as well. Other
    // exceptions pass without the loading message.
    const auto failed = [this](const Exception& failure) {
        Log::Instance().Error(failure.what());
        _messenger.Publish(LoadingEventMessage("Failed creating session!"));
    };
    try {
        co_await SignIn();
        co_await LoadPlayer();
        co_await LoadMap();
        co_await LoadOffers();
        _ftueService.CreateModel();
    } catch (const LoginFailedException& failure) {
        failed(failure);
        throw;
    } catch (const BillingOperationFailedException& failure) {
        failed(failure);
        throw;
    }
}

Task<> Bootstrapper::SignIn() {
    _messenger.Publish(LoadingEventMessage("Creating session..."));
    co_await The<IVantorService>().Initialize();
    co_await _authService.Authenticate();
    co_await The<ForceFlushCacheGate>().TryFlushingCache();
    // Reports the retries and the duration of the sign-in, so it has to follow Authenticate.
    _analytics.LogEvent(AppStartEvent{_authService.AuthRetryCount, _authService.AuthElapsedMilliseconds});
    // LoadPlayer and LoadOffers take their configs from this client, so neither may run before it.
    co_await The<Gateway::ApiGatewayClient>().LoadGameDataAsync(); // so that no later frame waits for the network
}

Task<> Bootstrapper::LoadPlayer() {
    const auto& configs = The<Gateway::ApiGatewayClient>().ConfigHandler();
    co_await The<ICharacterService>().CacheAllAsync();
    The<ICharacterService>().Initialize();
    co_await The<TeamService>().CacheAllAsync();
    co_await The<IPlayerProfileService>().InitializeAsync(The<IResourceFacade>(), configs.Get<PlayerLevelingConfig>());
    co_await The<PlayerResourceService>().CacheAllAsync();
    co_await The<ResourceRechargerService>().InitializeAsync();
    The<FeatureGateService>().Initialize();
}

Task<> Bootstrapper::LoadMap() {
    co_await The<DungeonService>().CacheAllAsync();
    // Needs the dungeons cached just above and the teams cached in LoadPlayer, which ties the
    // order of the two stages.
    The<DungeonService>().ValidateRequirements(The<TeamService>());
    // Here Initialize comes before the caching, whereas the characters in LoadPlayer are cached
    // first.
    The<MapNodeService>().Initialize(The<ILevelStateAnalytics>());
    co_await The<MapNodeService>().CacheAllAsync();
    co_await The<IIslandService>().UpdateAllIslandsAsync();
}

Task<> Bootstrapper::LoadOffers() {
    co_await The<EventService>().UpdateAllEventAsync();
    co_await The<EventService>().UpdateAllEventInstancesAsync();
    const auto& configs = The<Gateway::ApiGatewayClient>().ConfigHandler();
    co_await The<PurchaseService>().Initialize(configs.Get<Model::PurchaseConfig>());
    co_await The<GachaService>().CacheAllAsync();
    The<DungeonStoryDialogService>().LoadStoryDialogsFromFile();
    co_await The<DailyQuestService>().LoadAllDailyQuestAsync();
    co_await The<DailyQuestService>().LoadDailyQuestClaimedAsync();
    co_await The<BattlePassService>().LoadAsync();
    _messenger.Publish(LoadingEventMessage("Downloading Content..."));
    // Started without being awaited, so purchases are handled meanwhile. Start waits for its end
    // through SyncEnded.
    CoroutineHelper::StartCoroutine(The<IAssetsDownloader>().SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING);
    // The profile was read in LoadPlayer, before these purchases were consumed, so it is fetched
    // again if this returns true.
    if (co_await The<IPaymentService>().ConsumeUnconsumedPurchasesAsync())
        co_await The<IPlayerProfileService>().UpdatePlayerProfileAsync(); // there may be a battle pass among them
}

// ---- the player

/// After the first refusal the question comes back at once, later a little calmer.
Task<> Bootstrapper::AskForConsents() {
    auto& platform = The<IVantorService>();
    const auto ask = [&platform] { return platform.HandleRequiredConsents("en-US"); };
    bool accepted = co_await ask();
    // Only acceptance ends the loop. If the first three answers are refusals, the second question
    // follows at once, and the third and fourth each come 1.5 seconds after the refusal before
    // them.
    while (!accepted) {
        accepted = co_await ask();
        if (!accepted) co_await Delay(std::chrono::milliseconds(1500));
    }
}

/// Those steps of the tutorial are done before anything is to be seen.
void Bootstrapper::PassFirstTimeSteps() {
    const auto isFirstTimeStep = [](const FtueStep& step) {
        // One matching condition among several is enough; a step with no conditions doesn't match.
        return std::ranges::find(step.ConditionList, FtueCondition::FirstTimeInGame, &FtueStepCondition::Condition) !=
               step.ConditionList.end();
    };
    // The current step is read anew each round, since the body moves it on. With two first-time
    // steps before another one, both are passed and the third stays current; the loop also ends
    // when no step is left.
    while (_ftueService.GetCurrentStep() && isFirstTimeStep(*_ftueService.GetCurrentStep())) {
        // Executed before moving on, as afterwards the current behaviour would be the next one.
        _ftueService.TryExecuteBehaviour();
        _ftueService.GoToNextStepBehaviour();
    }
}

void Bootstrapper::LoadFirstScene() {
    // Read after PassFirstTimeSteps, which may have changed the current step; null if there is no
    // behaviour.
    const auto* behaviour = _ftueService.GetCurrentStepBehaviour();
    // The main scene is loaded below in any case, so a behaviour that forces the way there is
    // already fulfilled and is passed over without being executed.
    if (behaviour && behaviour->Type == FtueStepBehaviourType::ForceGoToMain) _ftueService.GoToNextStepBehaviour();
    The<ISceneService>().LoadScene(SceneNames::Main);
}

} // namespace Korvane::Client
