#pragma once
#include "client/combat/directors/abilities/AbilityExecutionDirectorBase.h"

namespace Korvane::Client {
class CardSubDirector;

/// Fired with false before a Special is shown, and with true afterwards.
struct UltimateAbilitySignal {
    bool EnableUi = true;
};

/// Also updates the hand, the card locks and the ultimate meters, and has the controls hidden during a Special.
class HybridAbilityExecutionDirector : public AbilityExecutionDirectorBase {
public:
    HybridAbilityExecutionDirector(AbilityExecutionDirectorContext context, CardSubDirector& cardSubDirector)
        : AbilityExecutionDirectorBase(std::move(context)), _cardSubDirector(cardSubDirector) {}
    Task<> ExecuteAsync() override;

protected:
    void ApplyStatusEffects() override;

private:
    Task<> PlaySpecialAsync();
    CardSubDirector& _cardSubDirector;
};

class HybridAbilityExecutionDirectorFactory : public AbilityExecutionDirectorFactoryBase {
public:
    HybridAbilityExecutionDirectorFactory(Combat::Hybrid::CombatManager& combatManager, const CombatServices& services,
                                          const EnvironmentPresentation& environment, CardSubDirector& cardSubDirector);

private:
    std::shared_ptr<ICombatDirector> Create(AbilityExecutionDirectorContext context) override;
    CardSubDirector& _cardSubDirector;
};

} // namespace Korvane::Client
