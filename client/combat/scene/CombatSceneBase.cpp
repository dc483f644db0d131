#include "client/combat/scene/CombatSceneBase.h"
#include "client/combat/CombatService.h"
#include "client/combat/clocks/ITimekeeperAdapter.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/ui/IUiService.h"
#include "client/map/dungeons/DungeonService.h"
#include "client/platform/analytics/GameAnalytics.h"
#include "client/presentation/audio/IAudioWrapper.h"
#include "client/tutorial/FtueService.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "common/errors/Finally.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"

namespace Korvane::Client {

// ---- the start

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
        CloseQuestion(); // there is nothing to leave any more
        co_return;
    } catch (const Cancelled&) {
        co_return;
    } catch (...) {
        LogFailure("a battle", std::current_exception());
    }
    if (hasStarted) {
        ForfeitCombat(); // it can't be verified any more
    } else {
        services().QualitySettingsService.EnableSleepTimeout();
        co_await NextFrame(); // then a lost connection has its dialog, which stays
        if (!services().UiService.GetById(UiId::ConnectionError)) QuitCombat();
    }
}

/// The model that battles share; the first one makes it.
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
    gateway.Combat().HandSizeCalculator(); // reads the settings of the mode, which are game data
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

    auto& clocks = services().Timekeeper;
    _taskDelayer.emplace(clocks.GetCombatClock());
    const auto autoCombat = GetOrCreate(globalState.AutoCombatModelState, AutoCombatModel());
    const auto speed = GetOrCreate(globalState.CombatSpeedModelState, CombatSpeedModel{CombatSpeed::NORMAL});
    _combatSpeedController.emplace(*speed, clocks);
    AddPools();
    ListenToButtons();
    _combatScreen = services().UiService.Create<CombatScreenBase>(
        CombatUiId(), {.AutoCombatModel = autoCombat, .CombatSpeedModel = speed});
    _markers.emplace(_activeCharacterGroundMarker, _combatScreen->EnemyTargetMarker());
    _targets.emplace(*autoCombat);
    _markersSubDirector.emplace(*_targets, *_markers, services().SignalBus);

    const auto environmentIds = GetDungeonEnvironments(*dungeon->Blueprint);
    co_await services().EnvironmentLoader.LoadAsync(environmentIds);
    _environment.emplace(services().EnvironmentLoader, _dungeonSettings);
    _environment->SetRoom(environmentIds.at(0));

    const auto battle = co_await creating;
    if (_exited) throw Cancelled();
    _combatState = battle.State;
    services().FtueService.TryExecuteBehaviour();
    services().LevelAnalytics.LogLevelStarted(false);

    CreateBattle(_combatState, battle.Signature);
    _targets->Initialize(state());
    std::vector<std::shared_ptr<Combat::CombatantState>> heroes;
    for (auto& hero : state().Players.Combatants) heroes.push_back(state().Share(hero));
    globalState.PlayerCombatantsState.Update(std::move(heroes));

    _combatScreen->Show();
    services().UiService.Close(services().UiService.GetById(UiId::LoadingOverlay));
}

/// For what comes and goes with the fighters. The next battle finds them again.
void CombatSceneBase::AddPools() {
    auto& pools = services().GameObjectPoolService;
    pools.AddPool(*_characterBarTemplate, "CharacterBar");
    pools.AddPool(*_combatTextTemplate, "CombatText");
    pools.AddPool(*_buffViewTemplate, "Buff");
}

// ---- its course

bool CombatSceneBase::StartNextTurn(Combat::CombatManagerBase& combatManager) {
    const EndTurnListener listener(combatManager);
    combatManager.EnsureTurnInProcess();
    return listener.TurnEnded;
}

Task<> CombatSceneBase::ExecuteOnWorker(std::function<void()> action) {
    _targets->SetFrozen(true);
    _action = RunOnWorker(std::move(action));
    co_await *_action;
    _targets->SetFrozen(false);
}

// ---- the ways out

void CombatSceneBase::ListenToButtons() {
    Hold(services().Messenger.Subscribe<ButtonEventMessage>([this](const ButtonEventMessage& pressed) {
        if (pressed.Id == "GoToLevelSelectScreen") QuitCombat();
        if (pressed.Id == "OpenQuitGameConfirmationDialog") AskWhetherToQuit();
    }));
}

/// The question stands directly above the controls: a banner that goes would take along what lies over it.
Task<> CombatSceneBase::AskWhetherToQuit() {
    if (!_exited && !IsOver()) {
        _question = services().UiService.CreateAndShow(
            UiId::GenericDialog,
            GenericDialogUiState{
                .HeaderText = "Are you sure that you want to exit the combat? \n Your progress will not be saved.",
                .ButtonsData = {{"Yes", {*this, [this] { IsOver() ? CloseQuestion() : ForfeitCombat(); }}},
                                {"No", {*this, [this] { CloseQuestion(); }}}}},
            _combatScreen);
        co_await _question->Closed();
    }
    services().Messenger.Publish(ButtonEventMessage("CloseExitCombatConfirmationDialog")); // the music goes on
}

void CombatSceneBase::CloseQuestion() const { services().UiService.Close(_question); }

bool CombatSceneBase::IsOver() const {
    const bool isChanging = _action && !_action->done();
    return _combatState && !isChanging && state().IsCompleted();
}

void CombatSceneBase::ForfeitCombat() {
    if (_exited) return;
    services().LevelAnalytics.LogLevelFinished(false, LevelStateEventOutCome::Forfeit, {});
    services().GlobalState.CombatResultState.Update(nullptr);
    QuitCombat();
}

void CombatSceneBase::QuitCombat() {
    if (std::exchange(_exited, true)) return;
    AudioWrapper::Instance().PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true});
    StopBattle();
    if (services().UiService.GetById(UiId::LoadingOverlay))
        GoToMain();
    else
        services().UiService.CreateAndShow(UiId::LoadingOverlay, {}, {}, {*this, [this] { GoToMain(); }});
}

Task<> CombatSceneBase::GoToMain() {
    if (_action) co_await AnyTask(*_action);
    services().UiService.CloseAllExceptCurrent();
    services().SceneService.LoadScene(SceneNames::Main);
}

void CombatSceneBase::Terminate() {
    if (!std::exchange(_exited, true)) StopBattle();
    services().QualitySettingsService.EnableSleepTimeout();
    services().UiService.Close(_combatScreen);
    services().UiService.SetCameraRenderType(Camera::RenderType::Base);
}

} // namespace Korvane::Client
