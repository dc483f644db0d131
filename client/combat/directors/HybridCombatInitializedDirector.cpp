/*
 * The factory answers StateInitialized by creating a director, and the card events are resolved
 * only when that director runs.
 */
#include "client/combat/directors/HybridCombatInitializedDirector.h"
#include "client/combat/cards/CardSubDirector.h"

namespace Korvane::Client {

Task<> HybridCombatInitializedDirector::ExecuteAsync() {
    _cardSubDirector.ResolveCardEvents();
    co_return;
}

HybridCombatInitializedDirectorFactory::HybridCombatInitializedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                               CardSubDirector& cardSubDirector) {
    // The sub-director is captured by reference, so it must outlive the subscription.
    Listen(combatManager.StateInitialized, [this, &cardSubDirector](auto&) {
        DirectorCreated(std::make_shared<HybridCombatInitializedDirector>(cardSubDirector));
    });
}

} // namespace Korvane::Client
