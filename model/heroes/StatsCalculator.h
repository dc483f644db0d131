#pragma once
#include "common/data/ConfigHandler.h"
#include "model/heroes/Combatant.h"

namespace Korvane::Model {

/// What the stars of a hero add to its base stats, as factors.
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

/// Foresees the stats of heroes before the gateway has raised or made them.
class StatsCalculator {
public:
    explicit StatsCalculator(const IReadOnlyConfigHandler& configHandler) : _configHandler(configHandler) {}

    /// The hero with its shield by its tier. A new one, whose stats are all zero, also gets those of its character and
    /// stars; any other has them from the gateway, which works the level into them.
    PlayerCombatant Calculate(PlayerCombatant combatant, const Character& character) const;

private:
    const IReadOnlyConfigHandler& _configHandler;
};

/// Makes heroes that the gateway doesn't know, for battles that are played on the device only.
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
