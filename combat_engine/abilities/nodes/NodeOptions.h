/*
 * Defines the choices that nodes offer for enumeration inputs, each with a description of its
 * enumerator names. DescribeInputs turns those descriptions into the Choices used to validate
 * authored abilities, so a new enumerator belongs in both the enum and its DESCRIBE_ENUM line. An
 * optional input connected to an empty result reads as T(), which is the first enumerator here, so
 * the order matters as well.
 */
#pragma once
#include "combat_engine/state/TurnOrderState.h"
#include "common/lists/ListRandomizer.h"

namespace Korvane::Combat {

// Enumerations used as node inputs, in addition to those of the combat state.

enum class ArithmeticOperation { Multiply, Divide, Add, Subtract };
DESCRIBE_ENUM(ArithmeticOperation, Multiply, Divide, Add, Subtract)
enum class RelationalOperator { Equal, NotEqual, GreaterThan, GreaterThanOrEqual, LessThan, LessThanOrEqual };
DESCRIBE_ENUM(RelationalOperator, Equal, NotEqual, GreaterThan, GreaterThanOrEqual, LessThan, LessThanOrEqual)
enum class Scope { Any, All };
DESCRIBE_ENUM(Scope, Any, All)
enum class Measure { Average, Median, Mode, Sum, Highest, Lowest, Span };
DESCRIBE_ENUM(Measure, Average, Median, Mode, Sum, Highest, Lowest, Span)

enum class TargetOutput { Combatants, Booleans };
DESCRIBE_ENUM(TargetOutput, Combatants, Booleans)
enum class TargetState {
    // The values index StateTests in TargetingNodes.cpp, so both lists must keep the same order:
    // Any is 0, RaceElf is 13 and NpcTypeRaidBoss is 31. Inserting an enumerator without a test at
    // the same position would shift the later ones onto the wrong tests and send the last one past
    // the end of the array.
    Any,
    Alive,
    Dead,
    // Ally and Enemy compare the target's type with the current combatant's, so the current
    // combatant counts as its own ally.
    Ally,
    Enemy,
    Self,
    Npc,
    Player,
    Stealthed,
    Taunted,
    Exhausted,
    Sleeping,
    Stunned,
    RaceElf,
    RaceHuman,
    RaceOrc,
    ColorBlue,
    ColorGreen,
    ColorRed,
    ColorPurple,
    ColorYellow,
    HeroRoleDamage,
    HeroRoleSupport,
    HeroRoleTank,
    HeroRarityGreat,
    HeroRarityRare,
    HeroRarityLegendary,
    HeroRarityEpic,
    NpcTypeMiniboss,
    NpcTypeMinion,
    NpcTypeNormal,
    NpcTypeRaidBoss
};
DESCRIBE_ENUM(TargetState, Any, Alive, Dead, Ally, Enemy, Self, Npc, Player, Stealthed, Taunted, Exhausted, Sleeping,
              Stunned, RaceElf, RaceHuman, RaceOrc, ColorBlue, ColorGreen, ColorRed, ColorPurple, ColorYellow,
              HeroRoleDamage, HeroRoleSupport, HeroRoleTank, HeroRarityGreat, HeroRarityRare, HeroRarityLegendary,
              HeroRarityEpic, NpcTypeMiniboss, NpcTypeMinion, NpcTypeNormal, NpcTypeRaidBoss)
enum class ExtremeCondition { LowestPercentage, LowestValue, HighestValue, HighestPercentage };
DESCRIBE_ENUM(ExtremeCondition, LowestPercentage, LowestValue, HighestValue, HighestPercentage)
enum class LogicalOperator { Or, And, Not };
DESCRIBE_ENUM(LogicalOperator, Or, And, Not)

enum class StatusEffectBehaviour { Any, Buff, Debuff };
DESCRIBE_ENUM(StatusEffectBehaviour, Any, Buff, Debuff)
enum class RemoveCondition { All, Random };
DESCRIBE_ENUM(RemoveCondition, All, Random)

enum class Difference { Relative, Absolute };
DESCRIBE_ENUM(Difference, Relative, Absolute)
enum class ValueCondition { Absolute, Percentage, Initial };
DESCRIBE_ENUM(ValueCondition, Absolute, Percentage, Initial)

} // namespace Korvane::Combat
