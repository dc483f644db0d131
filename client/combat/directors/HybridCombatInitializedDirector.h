#pragma once
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class CardSubDirector;

/// The battle stands: the player gets the first hand.
class HybridCombatInitializedDirector : public ICombatDirector {
public:
    explicit HybridCombatInitializedDirector(CardSubDirector& cardSubDirector) : _cardSubDirector(cardSubDirector) {}
    Task<> ExecuteAsync() override;

private:
    CardSubDirector& _cardSubDirector;
};

class HybridCombatInitializedDirectorFactory : public CombatDirectorFactoryBase {
public:
    HybridCombatInitializedDirectorFactory(Combat::CombatManagerBase& combatManager, CardSubDirector& cardSubDirector);
};

} // namespace Korvane::Client
