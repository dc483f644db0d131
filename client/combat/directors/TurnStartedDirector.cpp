/*
 * Brings the display up to date at the start of a turn, then starts the turn. On TurnStarted the
 * factory base gathers the state into a context, and the subclass's Create adds the status effects
 * of the team whose turn it is. When run, the base director updates bars and effects, starts the
 * turn and publishes a message; the hybrid one puts the cards, locks and ultimate charge before
 * that, with an optional banner around it all. One result factory serves all turns and is cleared
 * between them.
 */
#include "client/combat/directors/TurnStartedDirector.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/cards/CardLockEffectHandler.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/cards/CharacterUltimateChargeHandler.h"
#include "client/combat/results/VisualStatusEffectUpdater.h"
#include "client/combat/screen/TurnBanner.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "combat_engine/hybrid/CombatManager.h"

namespace Korvane::Client {

// The helpers read `_context`, not the parameter, which has been moved from by then. This needs
// `_context` to stay declared before them.
TurnStartedDirectorBase::TurnStartedDirectorBase(TurnStartedDirectorContext context)
    : _context(std::move(context)), _combatantsHealthBarRefresher(_context.Combatants),
      _statusEffectResultHandler(_context.TaskDelayer) {}

Task<> TurnStartedDirectorBase::ExecuteAsync() {
    _combatantsHealthBarRefresher.Refresh(_context.AbilityResult->HealthModifications);
    VisualStatusEffectUpdater::RemoveEnded(_context.AllStatusEffects);
    // Awaited here, so the turn starts only after the effects have been shown.
    co_await _statusEffectResultHandler.UpdateCombatantsAsync(_context.AbilityResult, _context.StatusEffects);
    // When the wave is over no turn starts, but the message below is still published.
    if (ShouldStartTurn()) StartTurn();
    _context.Services.Messenger.Publish(CombatantStateUpdateMessage());
}

void TurnStartedDirectorBase::StartTurn() { _context.MarkersSubDirector.TurnStarted(GetCurrentCombatantType()); }

// ---- Hybrid

/// The banner covers the counter of the turn that has ended until the new one is shown.
Task<> HybridTurnStartedDirector::ExecuteAsync() {
    if (!_showTurnBanner) co_return co_await ShowTurnStart();
    auto& banner = _context.Services.UiService.Create<TurnBanner>(UiId::TurnBannerOverlay);
    const UiBaseDisplay shown(_context.Services.UiService, banner);
    // Started before the turn's updates and awaited after them, so the director ends when both are
    // done. `shown` lives until then.
    const auto played = banner.PlayAsync(_currentTeamType);
    co_await ShowTurnStart();
    co_await played;
}

Task<> HybridTurnStartedDirector::ShowTurnStart() {
    // Cards come first, so that the locks are applied to the hand as it stands after these events.
    _cardSubDirector.ResolveCardEvents();
    CardLockEffectHandler(_cardSubDirector).ApplyCardLocks(_context.AllStatusEffects);
    CharacterUltimateChargeHandler(_context.Combatants).SetAllUltimateCharge(*_context.AbilityResult);
    // The qualified name runs the base steps; a plain call would enter this class's override
    // again. StartTurn is still virtual within them and reaches the version below.
    co_await TurnStartedDirectorBase::ExecuteAsync();
}

void HybridTurnStartedDirector::StartTurn() {
    // The service is told before the markers.
    _context.Services.CombatService.StartTurn(_currentTeamType);
    TurnStartedDirectorBase::StartTurn();
}

// ---- factories

TurnStartedDirectorFactoryBase::TurnStartedDirectorFactoryBase(Combat::CombatManagerBase& combatManager,
                                                               const CombatServices& services,
                                                               MarkersSubDirectorBase& markersSubDirector,
                                                               ITaskDelayer& taskDelayer,
                                                               std::unique_ptr<AbilityResultFactory> resultFactory)
    : _resultFactory(std::move(resultFactory)) {
    Listen(combatManager.TurnStarted, [this, &services, &markersSubDirector, &taskDelayer](Combat::CombatState& state) {
        // Taken once, so that the context and the status effect snapshot cover the same
        // combatants.
        const auto combatants = CombatantsOnField(state);
        DirectorCreated(Create(
            {
                .Services = services,
                .MarkersSubDirector = markersSubDirector,
                .TaskDelayer = taskDelayer,
                .Combatants = combatants,
                .AbilityResult = _resultFactory->Create(state.CurrentTurnOrder, false),
                .AllStatusEffects = StatusEffectsSnapshot(combatants),
                .IsWaveCompleted = state.Dungeon.CurrentWave()->IsCompleted() || state.Players.AllDead(),
            },
            state));
    });
    // An executed ability triggers Clear, the end of a turn or wave ClearAll, so that earlier
    // changes don't carry over into the next turn's result.
    Listen(combatManager.AbilityExecuted, [this](auto&) { _resultFactory->Clear(); });
    for (auto* ended : {&combatManager.TurnCompleted, &combatManager.WaveCompleted})
        Listen(*ended, [this](auto&) { _resultFactory->ClearAll(); });
}

void TurnStartedDirectorFactoryBase::Terminate() {
    // Subscriptions go first, so that no handler uses the result factory after it has been
    // terminated.
    CombatDirectorFactoryBase::Terminate();
    _resultFactory->Terminate();
}

// The base subscribes before `_cardSubDirector` is set and while Create is still pure virtual, so
// no turn may start until construction is over.
HybridTurnStartedDirectorFactory::HybridTurnStartedDirectorFactory(Combat::Hybrid::CombatManager& combatManager,
                                                                   const CombatServices& services,
                                                                   MarkersSubDirectorBase& markersSubDirector,
                                                                   ITaskDelayer& taskDelayer,
                                                                   CardSubDirector& cardSubDirector)
    : TurnStartedDirectorFactoryBase(combatManager, services, markersSubDirector, taskDelayer,
                                     std::make_unique<HybridAbilityResultFactory>(combatManager)),
      _cardSubDirector(cardSubDirector) {}

std::shared_ptr<ICombatDirector> HybridTurnStartedDirectorFactory::Create(TurnStartedDirectorContext context,
                                                                          Combat::CombatState& state) {
    // Only the team whose turn starts is cached here, whereas `AllStatusEffects` covers everyone
    // on the field. It must be filled in before the context is moved below.
    context.StatusEffects = CacheStatusEffects(CombatantsOf(*state.CurrentTurnOrder.CurrentTeam));
    return std::make_shared<HybridTurnStartedDirector>(
        std::move(context), _cardSubDirector, IsPlayerTurn(state) ? CombatantType::Player : CombatantType::Npc);
}

} // namespace Korvane::Client
