#pragma once
#include "common/data/ConfigHandler.h"
#include "model/heroes/Combatant.h"

namespace Korvane::Model {

/// Multipliers of a hero's base stats, by star count.
struct StatsCalculationConfig {
    static constexpr const char* ConfigKey = "StatsConfig";
    OrderedMap<int, FixedPoint> HealthStarContributionFactor, AttackStarContributionFactor,
        SpiritStarContributionFactor;
};
BOOST_DESCRIBE_STRUCT(StatsCalculationConfig, (),
                      (HealthStarContributionFactor, AttackStarContributionFactor, SpiritStarContributionFactor))

struct ShieldCalculationConfig {
    static constexpr const char* ConfigKey = "ShieldCalculationConfig";
    OrderedMap<int, FixedPoint> ShieldAmount; // by ascension tier
};
BOOST_DESCRIBE_STRUCT(ShieldCalculationConfig, (), (ShieldAmount))

struct PowerCalculationConfig {
    static constexpr const char* ConfigKey = "PowerConfig";
    OrderedMap<int, FixedPoint> PassiveAbilityCountContributionPoints, AscensionTierContributionPoints;
};
BOOST_DESCRIBE_STRUCT(PowerCalculationConfig, (),
                      (PassiveAbilityCountContributionPoints, AscensionTierContributionPoints))

/// Predicts a hero's stats before the gateway has upgraded or created it.
class StatsCalculator {
public:
    explicit StatsCalculator(const IReadOnlyConfigHandler& configHandler) : _configHandler(configHandler) {}

    /// Returns the hero with the shield of its ascension tier. If all its stats are zero, they are computed from its
    /// character and stars; otherwise the gateway's values, which include the level, are kept.
    PlayerCombatant Calculate(PlayerCombatant combatant, const Character& character) const;

private:
    const IReadOnlyConfigHandler& _configHandler;
};

/// Creates heroes unknown to the gateway, for local battles.
class PlayerCombatantFactory {
public:
    PlayerCombatantFactory(const IReadOnlyConfigHandler& configHandler, const StatsCalculator& calculator)
        : _configHandler(configHandler), _calculator(calculator) {}

    std::shared_ptr<PlayerCombatant> Create(const Guid& playerId, const Character& character) const;

private:
    const IReadOnlyConfigHandler& _configHandler;
    const StatsCalculator& _calculator;
};

} // namespace Korvane::Model
