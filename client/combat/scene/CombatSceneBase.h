#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/characters/CombatPresentationTeamsLoader.h"
#include "client/combat/clocks/CombatSpeedController.h"
#include "client/combat/clocks/CombatTaskDelayer.h"
#include "client/combat/hud/bars/BuffView.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/bars/CombatText.h"
#include "client/combat/scene/CombatSceneContext.h"
#include "client/combat/scene/EnvironmentPresentation.h"
#include "client/combat/screen/CombatScreenBase.h"
#include "client/combat/targets/MarkersSubDirector.h"

namespace Korvane::Combat {
class CombatManagerBase;
}

namespace Korvane::Client {
enum class UiId;

/// Runs a battle from the signed start request until the return to the map. Dungeon and team come from the global
/// state. Each battle mode derives its scene from this class.
class CombatSceneBase : public SceneBaseOf<CombatSceneContext> {
public:
    void Construct(const CombatServices& services) { _services = &services; }
    Routine Initialize(std::shared_ptr<CombatSceneContext> context) override;
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(CombatSceneBase, (SceneBaseOf<CombatSceneContext>), (), (),
                         (_dungeonSettings, _activeCharacterGroundMarker, _characterBarTemplate, _combatTextTemplate,
                          _buffViewTemplate))

protected:
    virtual UiId CombatUiId() const = 0;
    /// Creates the mode's combat manager, directors and input for a battle that has not started yet.
    virtual void CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) = 0;
    /// Runs all turns. An exception ends the battle as a forfeit.
    virtual Task<> ExecutionLoop() = 0;
    /// Cancels all pending waits. Called when the player quits or the scene is unloaded.
    virtual void StopBattle() = 0;

    // ---- what the tutorial's battles change
    /// The state to play, given the one that the gateway has signed.
    virtual std::shared_ptr<Combat::CombatState> SelectCombatState(std::shared_ptr<Combat::CombatState> signedState) {
        return signedState;
    }
    /// Offers the tutorial's current behaviour, before `CreateBattle`. A failure is logged.
    virtual void ResumeTutorial();
    /// The last step of the start; the screen is shown.
    virtual void OnBattleStarted() {}
    /// The failure has been logged, and no connection error is shown.
    virtual void OnStartFailed() { QuitCombat(); }
    /// Whether the player is asked about leaving.
    virtual bool CanQuit() const { return !_exited && !IsOver(); }
    /// Loads the next scene. The loading overlay is up.
    virtual void GoToMain();

    /// Stops the battle, shows the loading overlay and then calls `GoToMain`. Only the first call counts.
    void QuitCombat();
    const CombatServices& services() const { return *_services; }
    Combat::CombatState& state() const { return *_combatState; }
    bool ShouldRunCombat() const { return !_exited && !state().IsCompleted(); }
    /// Stores the heroes in the global state, where the end screens find them.
    void PublishHeroes(const Combat::CombatantList& heroes) const;
    /// Returns true if the turn ended before any input was needed.
    static bool StartNextTurn(Combat::CombatManagerBase& combatManager);
    /// Runs an action on a worker. The main thread must not touch the combat state meanwhile.
    Task<> ExecuteOnWorker(std::function<void()> action);
    bool IsExecuting() const { return _workerTask && !_workerTask->done(); }
    /// Opens the combatant's details dialog, unless its state is changing.
    void ShowDetails(const Combat::CombatantState& combatant) const;

    std::optional<CombatTaskDelayer> _taskDelayer;
    std::optional<CombatTargets> _targets;
    std::optional<MarkersPresentation> _markers;
    std::optional<EnvironmentPresentation> _environment;
    std::optional<MarkersSubDirector> _markersSubDirector;
    std::unique_ptr<CombatPresentationTeamsLoaderBase> _teamsLoader; // set by the mode
    Ref<CombatScreenBase> _combatScreen;
    Ref<DungeonSettings> _dungeonSettings;

private:
    Task<> RunBattle();
    Task<> StartBattle();
    void CreatePresentation();
    void AddPools();
    void PreloadViews() const;
    void ListenToButtons();
    Task<> ShowQuitDialog();
    void CloseQuitDialog() const;
    bool IsOver() const;
    void ForfeitCombat();
    Task<> GoToMainWhenIdle();

    const CombatServices* _services = nullptr;
    Ref<CombatMarkerBase> _activeCharacterGroundMarker;
    Template<CharacterBar> _characterBarTemplate;
    Template<CombatText> _combatTextTemplate;
    Template<BuffView> _buffViewTemplate;
    std::shared_ptr<Combat::CombatState> _combatState;
    std::optional<CombatSpeedController> _combatSpeedController;
    std::optional<Task<>> _workerTask; // the latest worker task
    Ref<UiBase> _quitDialog;           // the quit confirmation
    bool _exited = false;
};

} // namespace Korvane::Client
