#pragma once
#include "client/combat/hud/turn_order/TurnOrderMovementCommand.h"
#include "client/services/tutorial/FtueRecords.h"
#include "model/heroes/Stats.h"

/// Authored, read-only records used by scripted battles.
namespace Korvane::Client {

/// What an ability does to one stat of a character.
struct FtueAbilityEffect {
    Model::Stat StatType{};
    FixedPoint AmountModified, CurrentValue, Delta; // what was applied, the value after it, and the signed change
    FtueCharacterPtr CharacterTarget;
};
BOOST_DESCRIBE_STRUCT(FtueAbilityEffect, (), (StatType, AmountModified, CurrentValue, Delta, CharacterTarget))

enum class BuffEffectType {
    HealOverTimeEffect,
    ModifyAttackOverTimeEffect,
    DamageOverTimeEffect,
    ModifyCriticalOverTimeEffect,
    ModifyExhaustionOverTimeEffect,
    ModifyHealFactorOverTimeEffect,
    ModifySpeedOverTimeEffect
};
DESCRIBE_ENUM(BuffEffectType, HealOverTimeEffect, ModifyAttackOverTimeEffect, DamageOverTimeEffect,
              ModifyCriticalOverTimeEffect, ModifyExhaustionOverTimeEffect, ModifyHealFactorOverTimeEffect,
              ModifySpeedOverTimeEffect)

/// An effect that a character gets for some turns, or loses.
struct FtueBuffEffect {
    BuffEffectType Type{};
    Guid CharacterTarget;
    int Duration = 0;
    bool Remove = false;
};
BOOST_DESCRIBE_STRUCT(FtueBuffEffect, (), (Type, CharacterTarget, Duration, Remove))

/// A character's move within the turn order.
struct FtueTurnStartedOrderList {
    TurnOrderMovementCommandType MovementCommandType{};
    Guid CharacterGuid;
    int CurrentIndex = 0, NextIndex = 0;
};
BOOST_DESCRIBE_STRUCT(FtueTurnStartedOrderList, (), (MovementCommandType, CharacterGuid, CurrentIndex, NextIndex))

/// The ultimate charge that a character shows after an ability.
struct FtueUltimateMeter {
    FtueCharacterPtr Character;
    int CurrentCharge = 0;
};
BOOST_DESCRIBE_STRUCT(FtueUltimateMeter, (), (Character, CurrentCharge))

/// A reward shown on the end screens.
struct FtueCombatEndReward {
    std::string ResourceId;
    int Quantity = 0;
};
BOOST_DESCRIBE_STRUCT(FtueCombatEndReward, (), (ResourceId, Quantity))

} // namespace Korvane::Client
