/*
 * Announces the team whose turn begins, resolves the card events and starts the turn. The factory
 * builds a director on TurnStarted, and the constructor notes the team and whether the wave is
 * over, so the later run doesn't read the battle state again. The director completes only after
 * its banner.
 */
#include "client/combat/directors/HybridTurnStartedDirector.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/screen/TurnBanner.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/screens/IUiService.h"

namespace Korvane::Client {

HybridTurnStartedDirector::HybridTurnStartedDirector(const CombatServices& services, CardSubDirector& cardSubDirector,
                                                     MarkersSubDirector& markersSubDirector,
                                                     const Combat::CombatState& combatState)
    : _services(services), _cardSubDirector(cardSubDirector), _markersSubDirector(markersSubDirector),
      _currentTeamType(IsPlayerTurn(combatState) ? CombatantType::Player : CombatantType::Npc),
      _isWaveCompleted(combatState.Dungeon.CurrentWave()->IsCompleted() || combatState.Players.AllDead()) {}

Task<> HybridTurnStartedDirector::ExecuteAsync() {
    // Created first but awaited last, so the steps between don't wait for the banner to finish.
    const auto banner = ShowBanner();
    _cardSubDirector.ResolveCardEvents();
    // With the wave over, the cards are still resolved and the banner still plays, but neither the
    // service nor the markers are told of a turn.
    if (!_isWaveCompleted) {
        _services.CombatService.StartTurn(_currentTeamType);
        _markersSubDirector.TurnStarted(_currentTeamType);
    }
    co_await banner;
}

Task<> HybridTurnStartedDirector::ShowBanner() {
    auto& banner = _services.UiService.Create<TurnBanner>(UiId::TurnBannerOverlay);
    // Lives until the coroutine's scope is left, so it spans the whole of PlayAsync, even if that
    // throws.
    const UiBaseDisplay shown(_services.UiService, banner);
    co_await banner.PlayAsync(_currentTeamType);
}

HybridTurnStartedDirectorFactory::HybridTurnStartedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                   const CombatServices& services,
                                                                   CardSubDirector& cardSubDirector,
                                                                   MarkersSubDirector& markersSubDirector) {
    Listen(combatManager.TurnStarted, [this, &services, &cardSubDirector, &markersSubDirector](auto& combatState) {
        DirectorCreated(
            std::make_shared<HybridTurnStartedDirector>(services, cardSubDirector, markersSubDirector, combatState));
    });
}

} // namespace Korvane::Client
