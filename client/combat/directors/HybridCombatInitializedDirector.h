/*
 * Pairs a director that resolves card events with the factory that creates it once the battle's
 * state is initialized.
 */
#pragma once
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class CardSubDirector;

/// Shows the opening hand once the battle is initialized.
class HybridCombatInitializedDirector : public ICombatDirector {
public:
    explicit HybridCombatInitializedDirector(CardSubDirector& cardSubDirector) : _cardSubDirector(cardSubDirector) {}
    Task<> ExecuteAsync() override;

private:
    // Not owned: it must outlive the director.
    CardSubDirector& _cardSubDirector;
};

// Stores no sub-director of its own; the registered handler refers to it.
class HybridCombatInitializedDirectorFactory : public CombatDirectorFactoryBase {
public:
    HybridCombatInitializedDirectorFactory(Combat::CombatManagerBase& combatManager, CardSubDirector& cardSubDirector);
};

} // namespace Korvane::Client
