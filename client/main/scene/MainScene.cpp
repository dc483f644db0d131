/*
 * Brings up the main scene in a fixed order: events, labyrinth and main screen are made ready
 * under a loading cover, then the cover closes. After that come the cutscene, the star counter,
 * lost rewards, level-ups and a first popup. Initialize awaits these steps one after another, so
 * that what one shows does not run into the next. Reward screens that close later can start the
 * level-up check again through a signal. Terminate ends the subscription and the main screen.
 */
#include "client/main/scene/MainScene.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/rewards/LostRewards.h"
#include "client/main/events/EventService.h"
#include "client/main/goodbye/GoodbyeMessage.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/LabyrinthView.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/store/battlepass/hud/StarCounterView.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/tasks/Waits.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/render/Screen.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {

void MainScene::Construct(IUiService& uiService, ISignalBusAdapter& signals, EventService& events,
                          QualitySettingsService& quality, IPlayerProfileService& profile, LabyrinthService& labyrinth,
                          FtueService& tutorial, GoodbyeMessageLoader& goodbyeMessageLoader,
                          IDiContainerAdapter& diContainerAdapter, StorePopups& storePopups,
                          GlobalStateService& globalState, LostRewards& lostRewards) {
    // The services are kept by address and have to outlive the scene.
    _lostRewards = &lostRewards;
    _storePopups = &storePopups;
    _globalState = &globalState;
    _uiService = &uiService;
    _signalBusAdapter = &signals;
    _events = &events;
    _quality = &quality;
    _profile = &profile;
    _labyrinthService = &labyrinth;
    _ftueService = &tutorial;
    _goodbyeMessageLoader = &goodbyeMessageLoader;
    _diContainerAdapter = &diContainerAdapter;
}

Routine MainScene::Initialize(std::shared_ptr<MainSceneContext>) {
    _rewardsClosed.emplace(*_signalBusAdapter, [this](const auto& signal) { OnRewardScreenClose(signal); });
    // Stays in force through the loading steps, until the main screen has been created.
    _quality->DisableSleepTimeout();
    _mainSceneListItemPoolInitializer->Initialize();
    // Read now, because CloseCover removes that overlay. The answer later selects the cover to
    // close and is passed on to the store popups.
    _isGameBooting = bool(_uiService->GetById(UiId::InitialLoadingOverlay));
    co_await _events->RefreshAsync(); // the main screen lists them once
    co_await BuildLabyrinth();
    _uiService->CreateAndShow(UiId::MainScreen);
    _quality->EnableSleepTimeout();
    ResumeTutorial();
    co_await CloseCover();
    if (_labyrinthView) co_await _labyrinthView->PlayCutscene();
    // A missing result, a missing rating and a rating of 0 all skip the star counter.
    if (const auto result = _globalState->CombatResultState.Get(); result && result->Rating.value_or(0) != 0)
        co_await TryAwait(ShowStarCounterView(*result->Rating), "[MainScene] The star counter failed");

    // Before a new level adds its own.
    co_await TryAwait(_lostRewards->ShowAsync(), "[MainScene] What a lost reply brought cannot be shown");
    // While the unlock animation is flagged, no level-up check is made here; a closing reward
    // screen with experience can still start one.
    if (!_labyrinthService->IsUnlockIslandAnimation) co_await CheckPlayerProgress();
    if (_ftueService->IsFtueDone()) co_await ShowFirstPopup();
}

void MainScene::Terminate() {
    if (const auto screen = _uiService->GetById(UiId::MainScreen)) screen->Terminate();
    _mainSceneListItemPoolInitializer->Terminate();
    _rewardsClosed.reset();
}

void MainScene::ResumeTutorial() {
    // A behaviour that already runs is left alone rather than started a second time.
    if (_ftueService->IsCurrentBehaviourRunning()) return;
    CatchAndLog("the tutorial", [this] { _ftueService->TryExecuteBehaviour(); });
}

Task<> MainScene::CloseCover() {
    const auto cover = _uiService->GetById(_isGameBooting ? UiId::InitialLoadingOverlay : UiId::LoadingOverlay);
    if (!cover) co_return;
    // Taken before Close, so that the end of the closing cannot be missed. If Close returns false,
    // nothing is awaited.
    const auto closed = cover->Closed();
    if (_uiService->Close(cover)) co_await closed;
}

// Each level-up screen starts the next check through its callback. After two gained levels there
// are two screens in turn, and the third check finds nothing and stops. The routine itself ends
// once a screen has been created, without waiting for it to close.
Routine MainScene::CheckPlayerProgress() {
    if (co_await _profile->TryLevelUp())
        _uiService->CreateAndShow(UiId::PlayerLevelUp, {}, {}, {*this, [this] { Start(CheckPlayerProgress()); }});
}

Routine MainScene::ShowFirstPopup() {
    // The goodbye message goes first; store popups get their turn when it has nothing to show.
    if (!_goodbyeMessageLoader->TryShow()) co_await _storePopups->ShowAsync(_isGameBooting);
}

Task<> MainScene::ShowStarCounterView(int rating) {
    // Waits for the overlay to close, which holds back the later steps of Initialize.
    co_await _uiService->CreateAndShow(UiId::StarCounterOverlay, StarCounterState{.StarCounter = rating}).Closed();
}

void MainScene::OnRewardScreenClose(const OnRewardCloseSignal& signal) {
    if (signal.HasExperienceAsReward) Start(CheckPlayerProgress());
}

Routine MainScene::BuildLabyrinth() {
    auto& labyrinth = _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthView>(
        LabyrinthView::ResourcePath, object());
    _labyrinthView = labyrinth;
    // The camera is handed over before the labyrinth's scenes begin to load.
    labyrinth.Setup(*_activeCamera);
    co_await labyrinth.LoadLabyrinthScenesAsync();
    co_await NextFrame(); // an unlock sequence has raised its flag by then
}

} // namespace Korvane::Client
