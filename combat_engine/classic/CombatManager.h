#pragma once
#include "combat_engine/classic/ClassicMode.h"
#include "combat_engine/manager/CombatManager.h"

namespace Korvane::Combat::Classic {

class CombatManager : public CombatManagerOf<ClassicMode> {
public:
    using CombatManagerOf::CombatManagerOf;

protected:
    std::unique_ptr<CombatController<ClassicMode>> CreateController(CombatState& state) override;
};

/// The executed actions, in order.
inline std::vector<CombatAction> GetCombatActions(const CombatState& state) { return GetActions<CombatAction>(state); }

} // namespace Korvane::Combat::Classic
