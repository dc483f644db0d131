#include "client/combat/scene/CombatSceneBase.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/directors/EndTurnListener.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/presentation/heroes/ViewLoaders.h"
#include "client/services/analytics/ILevelStateAnalytics.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "client/services/tutorial/FtueService.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "common/errors/Finally.h"
#include "engine/render/FramePacing.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"

namespace Korvane::Client {

// ---- start-up

Routine CombatSceneBase::Initialize(std::shared_ptr<CombatSceneContext>) {
    RunBattle();
    co_return;
}

Task<> CombatSceneBase::RunBattle() {
    bool hasStarted = false;
    try {
        co_await StartBattle();
        hasStarted = true;
        co_await ExecutionLoop();
        CloseQuitDialog(); // the battle is over
        co_return;
    } catch (const Cancelled&) {
        co_return;
    } catch (...) {
        LogFailure("a battle", std::current_exception());
    }
    if (hasStarted) {
        ForfeitCombat(); // it can no longer be validated
    } else {
        services().QualitySettingsService.EnableSleepTimeout();
        co_await NextFrame(); // lets a connection error open its dialog, which stays
        if (!services().UiService.GetById(UiId::ConnectionError)) OnStartFailed();
    }
}

/// Returns the model shared by all battles, creating it on first use.
template <class Model> static auto GetOrCreate(GlobalState<std::shared_ptr<Model>>& slot, Model model) {
    const auto shared = slot.Get();
    return shared ? shared : slot.Update(std::make_shared<Model>(std::move(model)));
}

struct SignedBattle {
    std::string Signature;
    std::shared_ptr<Combat::CombatState> State;
};

static SignedBattle CreateSignedBattle(const Gateway::ApiGatewayClient& gateway, const Combat::CombatContext& context) {
    const auto signedContext = gateway.Combat().Start(context);
    gateway.Combat().HandSizeCalculator(); // preloads the mode's settings from the game data
    return {signedContext.Signature.value_or(""), gateway.CombatStateFactory().Create(signedContext)};
}

Task<> CombatSceneBase::StartBattle() {
    auto& globalState = services().GlobalState;
    globalState.CombatResultState.Update(nullptr);
    services().CombatService.Reset();
    auto& quality = services().QualitySettingsService;
    quality.DisableSleepTimeout();
    quality.EnableLoadSettings();
    const Finally loaded([&quality] { quality.DisableLoadSettings(); });

    const auto dungeon = services().DungeonService.Get(globalState.CurrentDungeonIdState.TryGet());
    const Combat::CombatContext context{{.DungeonId = globalState.CurrentDungeonIdState.TryGet()},
                                        globalState.PlayerTeamIdState.TryGet()};
    const auto creating =
        RunOnWorker([&gateway = services().Gateway, context] { return CreateSignedBattle(gateway, context); });
    CreatePresentation();
    co_await _environment->LoadAsync(GetDungeonEnvironments(*dungeon->Blueprint));

    const auto battle = co_await creating;
    if (_exited) throw Cancelled();
    _combatState = SelectCombatState(battle.State);
    if (state().IsCompleted()) throw InvalidOperationException("The game data lacks the battle's enemies.");
    ResumeTutorial();
    services().LevelAnalytics.LogLevelStarted(false);

    CreateBattle(_combatState, battle.Signature);
    _targets->Initialize(state());
    PublishHeroes(CombatantsOf(state().Players));
    PreloadViews();
    _combatScreen->Show(); // the first wave's director lifts the loading overlay
    OnBattleStarted();
}

/// Creates what the battle is shown with, for which it needs no combat state.
void CombatSceneBase::CreatePresentation() {
    auto& globalState = services().GlobalState;
    auto& clocks = services().Timekeeper;
    _taskDelayer.emplace(clocks.GetCombatClock());
    const auto autoCombat = GetOrCreate(globalState.AutoCombatModelState, AutoCombatModel());
    const auto speed = GetOrCreate(globalState.CombatSpeedModelState, CombatSpeedModel{CombatSpeed::NORMAL});
    _combatSpeedController.emplace(*speed, clocks);
    AddPools();
    ListenToButtons();
    _combatScreen = services().UiService.Create<CombatScreenBase>(CombatUiId());
    _markers.emplace(_activeCharacterGroundMarker, _combatScreen->EnemyTargetMarker());
    _targets.emplace(*autoCombat);
    _markersSubDirector.emplace(*_targets, *_markers, services().SignalBus);
    _environment.emplace(services().EnvironmentLoader, _dungeonSettings);
}

void CombatSceneBase::PublishHeroes(const Combat::CombatantList& heroes) const {
    std::vector<std::shared_ptr<Combat::CombatantState>> shared;
    for (auto* hero : heroes) shared.push_back(state().Share(*hero));
    services().GlobalState.PlayerCombatantsState.Update(std::move(shared));
}

void CombatSceneBase::ResumeTutorial() {
    CatchAndLog("the tutorial", [this] { services().FtueService.TryExecuteBehaviour(); });
}

/// Reads the templates of all waves' enemies behind the loading overlay, so that no room change has to.
void CombatSceneBase::PreloadViews() const {
    auto& loader = services().CharacterViewLoader;
    for (const auto& wave : state().Dungeon.AllWaves)
        for (const auto& enemy : wave.Npcs.Combatants)
            if (const auto& id = enemy.Character->AssetId; loader.GetReferenceCountId(id) == 0)
                loader.Load(id).object().Destroy();
}

/// Adds the object pools of the combatants' HUD elements. Later battles reuse them.
void CombatSceneBase::AddPools() {
    auto& pools = services().GameObjectPoolService;
    pools.AddPool(*_characterBarTemplate, "CharacterBar");
    pools.AddPool(*_combatTextTemplate, "CombatText");
    pools.AddPool(*_buffViewTemplate, "Buff");
}

// ---- turns

bool CombatSceneBase::StartNextTurn(Combat::CombatManagerBase& combatManager) {
    const EndTurnListener listener(combatManager);
    combatManager.EnsureTurnInProcess();
    return listener.TurnEnded;
}

Task<> CombatSceneBase::ExecuteOnWorker(std::function<void()> action) {
    _targets->SetFrozen(true);
    _workerTask = RunOnWorker(std::move(action));
    co_await *_workerTask;
    _targets->SetFrozen(false);
}

void CombatSceneBase::ShowDetails(const Combat::CombatantState& combatant) const {
    if (!IsExecuting() && ShouldRunCombat()) GetPresentation(combatant).ShowDetails(combatant);
}

// ---- quitting

static constexpr const char* ExitCombatConfirmationDialogTitle =
    "Are you sure that you want to exit the combat? \n Your progress will not be saved.";

void CombatSceneBase::ListenToButtons() {
    AddSubscription(services().Messenger.Subscribe<ButtonEventMessage>([this](const ButtonEventMessage& pressed) {
        if (pressed.Id == ButtonIds::GoToLevelSelectScreen) QuitCombat();
        if (pressed.Id == ButtonIds::OpenQuitGameConfirmationDialog) ShowQuitDialog();
    }));
}

/// The dialog is inserted directly above the combat screen, because a closing banner also closes everything above it.
Task<> CombatSceneBase::ShowQuitDialog() {
    if (CanQuit()) {
        _quitDialog = services().UiService.CreateAndShow(
            UiId::GenericDialog,
            GenericDialogUiState{
                .HeaderText = ExitCombatConfirmationDialogTitle,
                .ButtonsData = {{"Yes", {*this, [this] { IsOver() ? CloseQuitDialog() : ForfeitCombat(); }}},
                                {"No", {*this, [this] { CloseQuitDialog(); }}}},
                .FirstIsDestructive = true},
            _combatScreen);
        co_await _quitDialog->Closed();
    }
    services().Messenger.Publish(ButtonEventMessage(ButtonIds::CloseExitCombatConfirmationDialog)); // resumes the music
}

void CombatSceneBase::CloseQuitDialog() const { services().UiService.Close(_quitDialog); }

bool CombatSceneBase::IsOver() const { return _combatState && !IsExecuting() && state().IsCompleted(); }

void CombatSceneBase::ForfeitCombat() {
    if (_exited) return;
    services().LevelAnalytics.LogLevelFinished(false, LevelStateEventOutCome::Forfeit, {});
    services().GlobalState.CombatResultState.Update(nullptr);
    QuitCombat();
}

void CombatSceneBase::QuitCombat() {
    if (std::exchange(_exited, true)) return;
    AudioWrapper::Instance().PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true});
    // After the end screens, a fade would show the empty battlefield.
    const UiState cover{.InTransition = IsOver() ? UiTransitionMode::Skip : UiTransitionMode::Animate};
    StopBattle();
    if (services().UiService.GetById(UiId::LoadingOverlay))
        GoToMainWhenIdle();
    else
        services().UiService.CreateAndShow(UiId::LoadingOverlay, cover, {}, {*this, [this] { GoToMainWhenIdle(); }});
}

Task<> CombatSceneBase::GoToMainWhenIdle() {
    do co_await NextFrame(); // or the loading screen would appear with the next scene
    while (FramePacing::Get().keepsPicture(std::chrono::steady_clock::now()));
    if (_workerTask) co_await AnyTask(*_workerTask);
    GoToMain();
}

void CombatSceneBase::GoToMain() {
    services().UiService.CloseAllExceptCurrent();
    services().SceneService.LoadScene(SceneNames::Main);
}

void CombatSceneBase::Terminate() {
    if (!std::exchange(_exited, true)) StopBattle();
    if (_teamsLoader) _teamsLoader->Terminate();
    if (_combatSpeedController) _combatSpeedController->Reset();
    services().QualitySettingsService.EnableSleepTimeout();
    if (_combatScreen) _combatScreen->Terminate(); // also when it is the only element
    services().UiService.SetCameraRenderType(Camera::RenderType::Base);
}

} // namespace Korvane::Client
