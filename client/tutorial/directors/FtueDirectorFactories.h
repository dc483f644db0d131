/*
 * Gathers what is needed to stage one step of a scripted battle. The caller fills
 * FtueDirectorInputs with the battle's current parts, wraps an authored blueprint in the matching
 * factory and calls Create, which combines the two. FtueClassicMode and FtueHybridMode list their
 * factories under the same five names, so a template can take a mode as its parameter and serve
 * both. The factories refer to their blueprints without owning them.
 */
#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/ICombatDirector.h"
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "combat_engine/state/CombatantState.h"

/// Each factory creates one of the ordinary battle's directors from an authored blueprint. `Create` throws an
/// InvalidOperationException if an input that it needs is missing, or if the blueprint names what isn't there.
namespace Korvane::Client {
// Forward declarations are enough, as this header only holds pointers to these types.
class CardSubDirector;
class CombatClassicScreen;
class CombatPresentationTeamsLoaderBase;
class EnvironmentPresentation;
class ITaskDelayer;
class MarkersSubDirectorBase;

/// The parts of a scripted battle, as they are when a director is created.
struct FtueDirectorInputs {
    // A reference has no default, so whoever fills the struct must give the services. The pointers
    // may stay null as long as no factory asks for them.
    const CombatServices& Services;
    // The member has the name of its type and hides it inside the struct, hence the Client:: here
    // and on two fields below.
    Client::EnvironmentPresentation* EnvironmentPresentation = nullptr;
    CombatPresentationTeamsLoaderBase* PresentationTeamsLoader = nullptr;
    MarkersSubDirectorBase* MarkersSubDirector = nullptr;
    ITaskDelayer* TaskDelayer = nullptr;
    Combat::CombatantList PlayerCombatants, EnemyCombatants, PreviousEnemyCombatants;
    // WaveIndex goes to the ability directors, while a wave start takes its index from the
    // blueprint.
    int WaveIndex = 0, NumWaves = 0;
    Client::CombatClassicScreen* CombatClassicScreen = nullptr; // Classic only
    Client::CardSubDirector* CardSubDirector = nullptr;         // Hybrid only

    /// The heroes, then the enemies.
    Combat::CombatantList AllCombatants() const;
};

template <class T> struct FtueDirectorFactoryBase {
    using BlueprintType = T;
    // The factory keeps no copy, so the blueprint must live at least until Create has returned.
    const T& Blueprint;
};

// ---- Classic

struct FtueClassicCombatInitializedDirectorFactory
    : FtueDirectorFactoryBase<FtueClassicCombatInitializedDirectorBlueprint> {
    // Reads nothing from the blueprint. It needs at least one hero and the teams loader.
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueClassicWaveStartedDirectorFactory : FtueDirectorFactoryBase<FtueClassicWaveStartedDirectorBlueprint> {
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueClassicTurnStartedDirectorFactory : FtueDirectorFactoryBase<FtueClassicTurnStartedDirectorBlueprint> {
    // Also throws if the blueprint's current combatant is not in the battle.
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueClassicAbilityExecutionDirectorFactory
    : FtueDirectorFactoryBase<FtueClassicAbilityExecutionDirectorBlueprint> {
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueClassicCombatEndedDirectorFactory : FtueDirectorFactoryBase<FtueClassicCombatEndedDirectorBlueprint> {
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};

struct FtueClassicMode {
    using CombatInitialized = FtueClassicCombatInitializedDirectorFactory;
    using WaveStarted = FtueClassicWaveStartedDirectorFactory;
    using TurnStarted = FtueClassicTurnStartedDirectorFactory;
    using AbilityExecution = FtueClassicAbilityExecutionDirectorFactory;
    using CombatEnded = FtueClassicCombatEndedDirectorFactory;
};

// ---- Hybrid

struct FtueHybridCombatInitializedDirectorFactory
    : FtueDirectorFactoryBase<FtueHybridCombatInitializedDirectorBlueprint> {
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueHybridWaveStartedDirectorFactory : FtueDirectorFactoryBase<FtueHybridWaveStartedDirectorBlueprint> {
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueHybridTurnStartedDirectorFactory : FtueDirectorFactoryBase<FtueHybridTurnStartedDirectorBlueprint> {
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueHybridAbilityExecutionDirectorFactory
    : FtueDirectorFactoryBase<FtueHybridAbilityExecutionDirectorBlueprint> {
    // Needs the card sub-director and a card in the blueprint, whose ability is the one executed.
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};
struct FtueHybridCombatEndedDirectorFactory : FtueDirectorFactoryBase<FtueHybridCombatEndedDirectorBlueprint> {
    // Needs the environment, but not the card sub-director.
    std::shared_ptr<ICombatDirector> Create(const FtueDirectorInputs& inputs) const;
};

struct FtueHybridMode {
    using CombatInitialized = FtueHybridCombatInitializedDirectorFactory;
    using WaveStarted = FtueHybridWaveStartedDirectorFactory;
    using TurnStarted = FtueHybridTurnStartedDirectorFactory;
    using AbilityExecution = FtueHybridAbilityExecutionDirectorFactory;
    using CombatEnded = FtueHybridCombatEndedDirectorFactory;
};

} // namespace Korvane::Client
