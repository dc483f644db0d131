#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/clocks/CombatSpeedController.h"
#include "client/combat/clocks/CombatTaskDelayer.h"
#include "client/combat/environment/EnvironmentPresentation.h"
#include "client/combat/scene/CombatSceneContext.h"
#include "client/combat/screen/CombatScreenBase.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/combat_hud/BuffView.h"
#include "client/combat_hud/CharacterBar.h"
#include "client/combat_hud/CombatText.h"

namespace Korvane::Combat {
class CombatManagerBase;
}

namespace Korvane::Client {

/// Runs a battle from its signed start to the way back to the map. It takes dungeon and team from the global state; a
/// mode derives its scene from this one.
class CombatSceneBase : public SceneBaseOf<CombatSceneContext> {
public:
    void Construct(const CombatServices& services) { _services = &services; }
    Routine Initialize(std::shared_ptr<CombatSceneContext> context) final;
    void Terminate() final;
    BOOST_DESCRIBE_CLASS(CombatSceneBase, (SceneBaseOf<CombatSceneContext>), (), (),
                         (_dungeonSettings, _activeCharacterGroundMarker, _characterBarTemplate, _combatTextTemplate,
                          _buffViewTemplate))

protected:
    virtual UiId CombatUiId() const = 0;
    /// Equips the battle, which nobody has begun yet.
    virtual void CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) = 0;
    /// From the first turn to the last. What escapes it ends the battle as a forfeit.
    virtual Task<> ExecutionLoop() = 0;
    /// The player leaves, or the scene does: what waits for something must end.
    virtual void StopBattle() = 0;

    const CombatServices& services() const { return *_services; }
    Combat::CombatState& state() const { return *_combatState; }
    bool ShouldRunCombat() const { return !_exited && !state().IsCompleted(); }
    /// True when a turn has ended before anybody could act.
    static bool StartNextTurn(Combat::CombatManagerBase& combatManager);
    /// Changes the battle on a worker, while nobody here touches it.
    Task<> ExecuteOnWorker(std::function<void()> action);

    std::optional<CombatTaskDelayer> _taskDelayer;
    std::optional<CombatTargets> _targets;
    std::optional<MarkersPresentation> _markers;
    std::optional<EnvironmentPresentation> _environment;
    std::optional<MarkersSubDirector> _markersSubDirector;
    Ref<CombatScreenBase> _combatScreen;
    Ref<DungeonSettings> _dungeonSettings;

private:
    Task<> RunBattle();
    Task<> StartBattle();
    void AddPools();
    void ListenToButtons();
    Task<> AskWhetherToQuit();
    void CloseQuestion() const;
    bool IsOver() const;
    void ForfeitCombat();
    void QuitCombat();
    Task<> GoToMain();

    const CombatServices* _services = nullptr;
    Ref<CombatMarkerBase> _activeCharacterGroundMarker;
    Template<CharacterBar> _characterBarTemplate;
    Template<CombatText> _combatTextTemplate;
    Template<BuffView> _buffViewTemplate;
    std::shared_ptr<Combat::CombatState> _combatState;
    std::optional<CombatSpeedController> _combatSpeedController;
    std::optional<Task<>> _action; // the last one
    Ref<UiBase> _question;         // whether to leave
    bool _exited = false;
};

} // namespace Korvane::Client
