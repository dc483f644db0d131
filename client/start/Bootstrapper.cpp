#include "client/start/Bootstrapper.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/main/events/EventService.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/platform/analytics/SessionAnalytics.h"
#include "client/services/analytics/ILevelStateAnalytics.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/services/gacha/GachaService.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/gates/ForceFlushCacheGate.h"
#include "client/services/islands/IslandService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/resources/ResourceRechargerService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/start/AppStartEvent.h"
#include "client/start/AuthService.h"
#include "client/start/BootstrapperOverlay.h"
#include "client/start/DebugStart.h"
#include "client/start/StartFailure.h"
#include "client/tutorial/behaviours/SceneBehaviours.h"
#include "common/container/ServiceLocator.h"
#include "common/data/ConfigHandler.h"
#include "common/errors/Finally.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include "engine/assets/reading/Preloading.h"
#include "engine/device/Device.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "gateway/ApiGatewayClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

template <class T> static T& GetService() { return ServiceLocator<T>::Service(); }

struct StartedServices {
    bool all = false;
};
bool Bootstrapper::IsStarted() { return World::Get().Singleton<StartedServices>().all; }

/// Reads what the hub needs while the sign-in waits and, once the first scene is seen, what would otherwise stall the
/// first frame of each screen.
static Task<> PreloadScreens() {
    const auto isLoading = [] { return bool(GetService<IUiService>().GetById(UiId::InitialLoadingOverlay)); };
    while (!Screen::Get().hasWindow()) { // it opens during the start, or never
        if (!isLoading()) co_return;
        co_await NextFrame();
    }
    co_await PreloadDocuments();
    for (const auto* folder :
         {"resources/Settings", "resources/StoryDialog", "resources/Labyrinth", "resources/UI/Main"})
        co_await PreloadContent(folder);
    while (isLoading()) co_await NextFrame();
    co_await PreloadContent("resources");
    co_await PreloadContent("scenes");
}

Task<> Bootstrapper::Start() {
    Device::ReportCrashes();
    _overlay->Show();
    PreloadScreens();
    try {
        co_await Boot();
    } catch (...) {
        HandleStartFailure(std::current_exception());
        throw;
    }
}

Task<> Bootstrapper::Boot() {
    co_await InitializeServices();
    World::Get().Singleton<StartedServices>().all = true;
    GetService<SessionAnalyticsController>(); // reports from now on
    if (_ftueService.IsFirstTime()) co_await AskForConsents();
    co_await FinishDownload();
    _overlay->Hide();
    _sceneFailures = GetService<ISceneService>().LoadFailed.Subscribe([](const std::string& scene) {
        if (GetService<IUiService>().GetById(UiId::InitialLoadingOverlay))
            HandleStartFailure(std::make_exception_ptr(Exception("The scene " + scene + " could not be built.")));
    });
    RunFirstTimeSteps();
    LoadFirstScene();
}

// ---- service initialisation. Each step depends on the data loaded before it.

Task<> Bootstrapper::InitializeServices() {
    const Finally measured([&clock = DateTimeProvider::Current(), start = DateTimeProvider::Current().Elapsed()] {
        const auto taken = (clock.Elapsed() - start) / std::chrono::milliseconds(1);
        Log::Instance().Info("#Bootstrapper#", fmt::format("start time {}ms", taken));
    });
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
    co_await GetService<IVantorService>().Initialize();
    co_await _authService.Authenticate();
    co_await GetService<ForceFlushCacheGate>().TryFlushingCache();
    _analytics.LogEvent(AppStartEvent{_authService.AuthRetryCount, _authService.AuthElapsedMilliseconds});
    co_await GetService<Gateway::ApiGatewayClient>()
        .LoadGameDataAsync(); // so that no later frame waits for the network
}

Task<> Bootstrapper::LoadPlayer() {
    const auto& configs = GetService<Gateway::ApiGatewayClient>().ConfigHandler();
    co_await GetService<ICharacterService>().CacheAllAsync();
    GetService<ICharacterService>().Initialize();
    co_await GetService<TeamService>().CacheAllAsync();
    co_await GetService<IPlayerProfileService>().InitializeAsync(GetService<IResourceFacade>(),
                                                                 configs.Get<PlayerLevelingConfig>());
    co_await GetService<PlayerResourceService>().CacheAllAsync();
    co_await GetService<ResourceRechargerService>().InitializeAsync();
    GetService<FeatureGateService>().Initialize();
}

Task<> Bootstrapper::LoadMap() {
    co_await GetService<DungeonService>().CacheAllAsync();
    GetService<DungeonService>().ValidateRequirements(GetService<TeamService>());
    GetService<MapNodeService>().Initialize(GetService<ILevelStateAnalytics>());
    co_await GetService<MapNodeService>().CacheAllAsync();
    co_await GetService<IIslandService>().UpdateAllIslandsAsync();
}

/// The start goes on without what the hub can read again.
Task<> Bootstrapper::LoadOffers() {
    co_await GetService<EventService>().UpdateAllEventAsync();
    co_await TryAwait(GetService<EventService>().UpdateAllEventInstancesAsync(), "the current events");
    const auto& configs = GetService<Gateway::ApiGatewayClient>().ConfigHandler();
    co_await GetService<PurchaseService>().Initialize(configs.Get<Model::PurchaseConfig>());
    co_await GetService<GachaService>().CacheAllAsync();
    GetService<DungeonStoryDialogService>().LoadStoryDialogsFromFile();
    co_await GetService<DailyQuestService>().LoadAllDailyQuestAsync();
    co_await TryAwait(GetService<DailyQuestService>().LoadDailyQuestClaimedAsync(), "the claimed quests");
    co_await TryAwait(GetService<BattlePassService>().NotifyScoreChanged(), "the battle pass");
    _messenger.Publish(LoadingEventMessage("Downloading Content..."));
    CoroutineHelper::StartCoroutine(GetService<IAssetsDownloader>().SyncRemoteAssetsAsync(),
                                    ECoroutineGroup::FILE_LOADING);
    co_await GetService<IPaymentService>().ConsumeUnconsumedPurchasesAsync();
}

// ---- consents and the first scene

/// Asks until the player accepts: immediately after the first refusal, then with a pause.
Task<> Bootstrapper::AskForConsents() {
    auto& platform = GetService<IVantorService>();
    const auto ask = [&platform] { return platform.HandleRequiredConsents("en-US"); };
    bool accepted = co_await ask();
    while (!accepted) {
        accepted = co_await ask();
        if (!accepted) co_await RealTimeDelay(std::chrono::milliseconds(1500));
    }
}

/// The player decides whether to go on without the files that are missing.
Task<> Bootstrapper::FinishDownload() {
    auto& downloader = GetService<IAssetsDownloader>();
    co_await downloader.SyncEnded();
    constexpr const char *Retry = "Download.Button.Retry", *Play = "Download.Button.Play";
    while (downloader.IsIncomplete() && co_await WaitForInput("Some files could not be downloaded.", Retry,
                                                              {{"Try again", Retry}, {"Play", Play}})) {
        CoroutineHelper::StartCoroutine(downloader.SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING);
        co_await downloader.SyncEnded();
    }
}

/// Runs the tutorial's first-launch steps before anything is shown.
void Bootstrapper::RunFirstTimeSteps() {
    while (_ftueService.GetCurrentStep() &&
           _ftueService.GetCurrentStep()->HasCondition(FtueCondition::FirstTimeInGame)) {
        const auto& behaviour = *_ftueService.GetCurrentStepBehaviour();
        if (!_ftueService.IsCurrentBehaviourRunning())
            CatchAndLog("the tutorial", [this] { _ftueService.TryExecuteBehaviour(); });
        if (_ftueService.IsCurrent(behaviour)) _ftueService.GoToNextStepBehaviour();
    }
}

void Bootstrapper::LoadFirstScene() {
    if (const auto& debug = World::Get().Singleton<DebugStart>(); debug.Provider)
        return GetService<ISceneService>().LoadScene(debug.Scene, debug.Provider->CreateContext());
    if (const auto jump = CreateTutorialJump()) return jump->Execute(*_ftueService.GetCurrentStepBehaviour());
    const auto* behaviour = _ftueService.GetCurrentStepBehaviour();
    if (behaviour && behaviour->Type == FtueStepBehaviourType::ForceGoToMain) _ftueService.GoToNextStepBehaviour();
    GetService<ISceneService>().LoadScene(SceneNames::Main);
}

/// Null unless the tutorial stands at the jump into the scene of its own step.
std::shared_ptr<FtueBehaviourBase> Bootstrapper::CreateTutorialJump() {
    using enum FtueStepBehaviourType;
    if (_ftueService.IsFtueDone() || !_ftueService.CheckStepMeetConditions(true)) return nullptr;
    const auto& step = *_ftueService.GetCurrentStep();
    const auto type = _ftueService.GetCurrentStepBehaviour()->Type;
    const auto& container = GetService<IDiContainerAdapter>();
    const bool isInBattle = step.IsAt(Locations::Combat) || step.IsAt(Locations::FtueClassicCombat) ||
                            step.IsAt(Locations::FtueHybridCombat) || step.IsAt(Locations::FtueRealHybridCombat);
    if (isInBattle && (type == ForceGoToCombat || type == ForceGoToFtueCombat)) {
        const auto jump = container.Instantiate<FtueForceGoToCombatBehaviour>();
        jump->IgnoreLoadingScreen = true;
        return jump;
    }
    if (step.IsAt(Locations::FtueLabyrinth) && type == ForceGoToFtueLabyrinth)
        return container.Instantiate<FtueForceGoToFtueLabyrinthBehaviour>();
    return nullptr;
}

} // namespace Korvane::Client
