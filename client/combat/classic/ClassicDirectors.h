/*
 * Declares the directors and factories that fit the shared combat flow to a Classic battle. For
 * waves, turns and abilities, a factory overrides Create to turn a context into a director, which
 * then overrides the steps where Classic differs. The factory for the end of the battle has no
 * Create and subscribes to the combat manager in its constructor instead. Directors and factories
 * hold the screen by reference, so it must outlive them all.
 */
#pragma once
#include "client/combat/directors/TurnStartedDirector.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/directors/abilities/AbilityExecutionDirectorBase.h"
#include "client/combat/hud/turn_order/TurnOrderMovementController.h"

/// What a Classic battle adds to the directors that both modes share.
namespace Korvane::Client {
class CombatClassicScreen;

/// Also empties the turn order strip and announces the room.
class ClassicWaveStartedDirector : public WaveStartedDirectorBase {
public:
    ClassicWaveStartedDirector(WaveStartedDirectorContext context, CombatClassicScreen& screen)
        : WaveStartedDirectorBase(std::move(context)), _screen(screen) {}

private:
    // The wave index counts from zero, while the number shown to the player counts from one.
    Task<> ShowRoomIndicatorAsync(int currentWaveIndex, int numWaves) override;
    void SwitchRoom(bool hideHeroes) override;
    CombatClassicScreen& _screen;
};

// Adds only the screen to what the base factory needs, and passes it to each director it creates.
class ClassicWaveStartedDirectorFactory : public WaveStartedDirectorFactoryBase {
public:
    ClassicWaveStartedDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                      EnvironmentPresentation& environment,
                                      CombatPresentationTeamsLoaderBase& teamsLoader,
                                      MarkersSubDirectorBase& markersSubDirector, CombatClassicScreen& screen)
        : WaveStartedDirectorFactoryBase(combatManager, services, environment, teamsLoader, markersSubDirector),
          _screen(screen) {}

private:
    std::shared_ptr<ICombatDirector> Create(WaveStartedDirectorContext context) override;
    CombatClassicScreen& _screen;
};

/// Also moves the ground marker and the turn order strip, and offers a hero's abilities.
class ClassicTurnStartedDirector : public TurnStartedDirectorBase {
public:
    /// Without commands the turn does not start: its combatant has died, or the wave is over.
    ClassicTurnStartedDirector(TurnStartedDirectorContext context, CombatClassicScreen& screen,
                               const Combat::CombatantState& currentCombatant,
                               std::optional<TurnOrderMovementCommands> commands);
    // Sets the active character marker before the base class runs, hence also for a turn that does
    // not start.
    Task<> ExecuteAsync() override;

private:
    // The presence of the commands is the whole condition: commands that move nothing would still
    // start the turn.
    bool ShouldStartTurn() const override { return _commands.has_value(); }
    CombatantType GetCurrentCombatantType() const override { return _currentCombatant.Type; }
    void StartTurn() override;

    CombatClassicScreen& _screen;
    // Refers to the live combatant, so its type and abilities are read when the director plays,
    // whereas the commands were fixed when it was created. The combatant must outlive the
    // director.
    const Combat::CombatantState& _currentCombatant;
    const std::optional<TurnOrderMovementCommands> _commands;
};

// Decides at creation whether the turn will start, by giving the director its commands or leaving
// them out.
class ClassicTurnStartedDirectorFactory : public TurnStartedDirectorFactoryBase {
public:
    ClassicTurnStartedDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                      MarkersSubDirectorBase& markersSubDirector, ITaskDelayer& taskDelayer,
                                      CombatClassicScreen& screen);

private:
    std::shared_ptr<ICombatDirector> Create(TurnStartedDirectorContext context, Combat::CombatState& state) override;
    CombatClassicScreen& _screen;
    // One controller serves all turns of this factory. It is consulted only for turns that start,
    // and the directors receive its results, never the controller itself.
    TurnOrderMovementController _turnOrderMovementController;
};

/// Also hides the ability buttons.
class ClassicAbilityExecutionDirector : public AbilityExecutionDirectorBase {
public:
    ClassicAbilityExecutionDirector(AbilityExecutionDirectorContext context, CombatClassicScreen& screen)
        : AbilityExecutionDirectorBase(std::move(context)), _screen(screen) {}
    // Does nothing at all, not even hiding the buttons, if the ability has nothing to show.
    Task<> ExecuteAsync() override;

private:
    CombatClassicScreen& _screen;
};

class ClassicAbilityExecutionDirectorFactory : public AbilityExecutionDirectorFactoryBase {
public:
    ClassicAbilityExecutionDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                           const EnvironmentPresentation& environment, CombatClassicScreen& screen);

private:
    std::shared_ptr<ICombatDirector> Create(AbilityExecutionDirectorContext context) override;
    CombatClassicScreen& _screen;
};

/// Has the controls and markers hidden once the last blow has been shown.
class HideControlsDirectorFactory : public CombatDirectorFactoryBase {
public:
    // Subscribes to both the completed combat and the death of the player's team, so either
    // outcome yields a director.
    HideControlsDirectorFactory(Combat::CombatManagerBase& combatManager, MarkersSubDirectorBase& markersSubDirector,
                                CombatClassicScreen& screen);
};

} // namespace Korvane::Client
