#pragma once
#include "combat_engine/hybrid/CombatControllerFactory.h"
#include "combat_engine/hybrid/HybridMode.h"
#include "combat_engine/manager/CombatManager.h"

namespace Korvane::Combat::Hybrid {

class CombatManager : public CombatManagerOf<HybridMode>, public CardEvents {
public:
    CombatManager(CombatStateFactory& stateFactory, const CombatControllerFactory& controllerFactory)
        : CombatManagerOf(stateFactory), _controllerFactory(controllerFactory) {}

protected:
    std::unique_ptr<CombatController<HybridMode>> CreateController(CombatState& state) override;

private:
    const CombatControllerFactory& _controllerFactory;
};

/// The executed actions, in order.
inline std::vector<CombatAction> GetCombatActions(const CombatState& state) { return GetActions<CombatAction>(state); }

} // namespace Korvane::Combat::Hybrid
