#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"
#include "client/combat/results/AbilityResultFactory.h"
#include "client/combat/results/CombatantsHealthBarRefresher.h"
#include "client/combat/results/StatusEffectResultHandler.h"
#include "client/foundation/messages/ITinyMessage.h"

namespace Korvane::Client {
class CardSubDirector;
class MarkersSubDirectorBase;
using Model::CombatantType;

/// Bars and status effects have been brought up to date for a new turn.
struct CombatantStateUpdateMessage : SimpleTinyMessageBase {};

struct TurnStartedDirectorContext {
    const CombatServices& Services;
    MarkersSubDirectorBase& MarkersSubDirector;
    ITaskDelayer& TaskDelayer;
    Combat::CombatantList Combatants; // the heroes, then the enemies of the wave
    /// What the turn start changed.
    std::shared_ptr<const Client::AbilityResult> AbilityResult = std::make_shared<Client::AbilityResult>();
    CachedStatusEffects StatusEffects;      // of those whose turn starts
    StatusEffectsSnapshot AllStatusEffects; // left empty, no other icon or card lock is touched
    bool IsWaveCompleted = false;
};

/// Refreshes the bars, shows the status effects that ticked or ended, and starts the turn. It shows the combatants as
/// they were when it was created, for the engine may be turns ahead when it runs.
class TurnStartedDirectorBase : public ICombatDirector {
public:
    explicit TurnStartedDirectorBase(TurnStartedDirectorContext context);
    Task<> ExecuteAsync() override;
    void Terminate() override { _statusEffectResultHandler.EndCoroutines(); }

protected:
    virtual bool ShouldStartTurn() const { return !_context.IsWaveCompleted; }
    virtual CombatantType GetCurrentCombatantType() const = 0;
    virtual void StartTurn();
    const TurnStartedDirectorContext _context;

private:
    const CombatantsHealthBarRefresher _combatantsHealthBarRefresher;
    StatusEffectResultHandler _statusEffectResultHandler;
};

/// Also shows the turn banner, the new cards, the card locks and the ultimate meters.
class HybridTurnStartedDirector : public TurnStartedDirectorBase {
public:
    HybridTurnStartedDirector(TurnStartedDirectorContext context, CardSubDirector& cardSubDirector,
                              CombatantType currentTeamType, bool showTurnBanner = true)
        : TurnStartedDirectorBase(std::move(context)), _cardSubDirector(cardSubDirector),
          _currentTeamType(currentTeamType), _showTurnBanner(showTurnBanner) {}
    Task<> ExecuteAsync() override;

protected:
    CombatantType GetCurrentCombatantType() const override { return _currentTeamType; }
    void StartTurn() override;

private:
    Task<> ShowTurnStart();

    CardSubDirector& _cardSubDirector;
    const CombatantType _currentTeamType;
    const bool _showTurnBanner;
};

class TurnStartedDirectorFactoryBase : public CombatDirectorFactoryBase {
public:
    TurnStartedDirectorFactoryBase(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                   MarkersSubDirectorBase& markersSubDirector, ITaskDelayer& taskDelayer,
                                   std::unique_ptr<AbilityResultFactory> resultFactory);
    void Terminate() override;

protected:
    /// The context lacks only `StatusEffects`.
    virtual std::shared_ptr<ICombatDirector> Create(TurnStartedDirectorContext context, Combat::CombatState& state) = 0;

private:
    const std::unique_ptr<AbilityResultFactory> _resultFactory;
};

class HybridTurnStartedDirectorFactory : public TurnStartedDirectorFactoryBase {
public:
    HybridTurnStartedDirectorFactory(Combat::Hybrid::CombatManager& combatManager, const CombatServices& services,
                                     MarkersSubDirectorBase& markersSubDirector, ITaskDelayer& taskDelayer,
                                     CardSubDirector& cardSubDirector);

private:
    std::shared_ptr<ICombatDirector> Create(TurnStartedDirectorContext context, Combat::CombatState& state) override;
    CardSubDirector& _cardSubDirector;
};

} // namespace Korvane::Client
