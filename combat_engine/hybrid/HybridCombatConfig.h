#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat::Hybrid {

struct CardDrawSettings {
    int BaseHandSize = 0, ExtraCardsPerHero = 0;
};
BOOST_DESCRIBE_STRUCT(CardDrawSettings, (), (BaseHandSize, ExtraCardsPerHero))

struct HybridCombatConfig {
    static constexpr const char* ConfigKey = "HybridCombatConfig";
    std::optional<Hybrid::CardDrawSettings> CardDrawSettings;
    int UltimateChargeCapacity = 0; // the charge of a full ultimate meter
};
BOOST_DESCRIBE_STRUCT(HybridCombatConfig, (), (CardDrawSettings, UltimateChargeCapacity))

/// Calculates a team's maximum hand size.
class HandSizeCalculator {
public:
    explicit HandSizeCalculator(const CardDrawSettings& drawSettings) : _drawSettings(drawSettings) {}

    int Calculate(const TeamState& team) const {
        return _drawSettings.BaseHandSize + team.CountAlive() * _drawSettings.ExtraCardsPerHero;
    }

private:
    CardDrawSettings _drawSettings;
};

} // namespace Korvane::Combat::Hybrid
