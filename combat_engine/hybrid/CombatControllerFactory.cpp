#include "combat_engine/hybrid/CombatControllerFactory.h"
#include "combat_engine/hybrid/HybridMode.h"
#include "common/checks/Checks.h"
#include "common/data/ConfigHandler.h"
#include <algorithm>

namespace Korvane::Combat::Hybrid {

const HybridCombatConfig& CombatControllerFactory::Config() const {
    std::call_once(_read, [this] { _config = _configHandler.Get<HybridCombatConfig>(); });
    return *_config;
}

HandSizeCalculator CombatControllerFactory::HandSizeCalculator() const {
    constexpr int MaxCards = 100; // drawing a million would never end
    const auto& settings = VerifyNotNull(Config().CardDrawSettings, "CardDrawSettings");
    if (std::max(settings.BaseHandSize, settings.ExtraCardsPerHero) > MaxCards)
        throw ArgumentOutOfRangeException("CardDrawSettings");
    return Hybrid::HandSizeCalculator(settings);
}

std::unique_ptr<CombatController<HybridMode>> CombatControllerFactory::Create(CombatState& state,
                                                                              CardEvents& events) const {
    return std::make_unique<CombatController<HybridMode>>(state, HandSizeCalculator(), Config().UltimateChargeCapacity,
                                                          events);
}

} // namespace Korvane::Combat::Hybrid
