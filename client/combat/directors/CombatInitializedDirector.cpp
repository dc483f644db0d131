/*
 * Places the player combatants at battle start, in the hybrid variant after resolving the card
 * events. On StateInitialized the factory collects the players and passes them to Create, but
 * nothing is placed until the director is run.
 */
#include "client/combat/directors/CombatInitializedDirector.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/characters/CombatPresentationTeamsLoader.h"

namespace Korvane::Client {

Task<> CombatInitializedDirector::ExecuteAsync() {
    _context.CombatPresentationTeamsLoader.LoadPlayers(_context.PlayerCombatants);
    co_return;
}

// Not a coroutine itself: it resolves the cards, then hands back the base class's task.
Task<> HybridCombatInitializedDirector::ExecuteAsync() {
    _cardSubDirector.ResolveCardEvents();
    return CombatInitializedDirector::ExecuteAsync();
}

CombatInitializedDirectorFactory::CombatInitializedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                   CombatPresentationTeamsLoaderBase& teamsLoader) {
    // Create is left to the handler: called straight from this constructor, it wouldn't reach a
    // subclass's override.
    Listen(combatManager.StateInitialized, [this, &teamsLoader](Combat::CombatState& state) {
        DirectorCreated(Create({CombatantsOf(state.Players), teamsLoader}));
    });
}

std::shared_ptr<ICombatDirector> CombatInitializedDirectorFactory::Create(CombatInitializedDirectorContext context) {
    return std::make_shared<CombatInitializedDirector>(std::move(context));
}

std::shared_ptr<ICombatDirector>
HybridCombatInitializedDirectorFactory::Create(CombatInitializedDirectorContext context) {
    return std::make_shared<HybridCombatInitializedDirector>(std::move(context), _cardSubDirector);
}

} // namespace Korvane::Client
