#include "combat_engine/hybrid/CombatControllerFactory.h"
#include "combat_engine/hybrid/HybridMode.h"
#include "common/checks/Checks.h"
#include "common/data/ConfigHandler.h"

namespace Korvane::Combat::Hybrid {

const HybridCombatConfig& CombatControllerFactory::Config() const {
    std::call_once(_read, [this] { _config = _configHandler.Get<HybridCombatConfig>(); });
    return *_config;
}

HandSizeCalculator CombatControllerFactory::HandSizeCalculator() const {
    return Hybrid::HandSizeCalculator(VerifyNotNull(Config().CardDrawSettings, "CardDrawSettings"));
}

std::unique_ptr<CombatController<HybridMode>> CombatControllerFactory::Create(CombatState& state,
                                                                              CardEvents& events) const {
    return std::make_unique<CombatController<HybridMode>>(state, HandSizeCalculator(), Config().UltimateChargeCapacity,
                                                          events);
}

} // namespace Korvane::Combat::Hybrid
