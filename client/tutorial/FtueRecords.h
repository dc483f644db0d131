#pragma once
#include "client/store/payment/PaymentService.h"
#include "engine/assets/Asset.h"
#include "model/heroes/Stats.h"

/// Authored, read-only records used by the tutorial's steps and scripted battles.
namespace Korvane::Client {

/// A character of the game data. In a battle it refers to the combatant of that character.
struct FtueCharacter {
    Guid Id;
};
BOOST_DESCRIBE_STRUCT(FtueCharacter, (), (Id))

struct FtueAbility {
    Guid Id;
};
BOOST_DESCRIBE_STRUCT(FtueAbility, (), (Id))

/// A card of the hand.
struct FtueCard {
    Guid Id;
    int Level = 0;
    FtueAbility Ability;
};
BOOST_DESCRIBE_STRUCT(FtueCard, (), (Id, Level, Ability))

struct FtueResource {
    std::string Name; // the id of the resource
    unsigned Amount = 0;
};
BOOST_DESCRIBE_STRUCT(FtueResource, (), (Name, Amount))

/// A tile of the scripted shop.
struct FtueShopProduct {
    ProductCategory Category{};
    std::string Name, IconPath;
    unsigned Amount = 0;
    std::string LocalizedPrice, Tag;
};
BOOST_DESCRIBE_STRUCT(FtueShopProduct, (), (Category, Name, IconPath, Amount, LocalizedPrice, Tag))

// ---- what scripted battles show

/// Base of the scripted director blueprints.
struct FtueCombatDirectorBlueprint : Engine::Asset {
    ~FtueCombatDirectorBlueprint() override = 0;
    BOOST_DESCRIBE_CLASS(FtueCombatDirectorBlueprint, (Engine::Asset), (), (), ())
};
inline FtueCombatDirectorBlueprint::~FtueCombatDirectorBlueprint() = default;

/// What an ability does to one stat of a character.
struct FtueAbilityEffect {
    Model::Stat StatType{};
    FixedPoint AmountModified, CurrentValue, Delta; // what was applied, the value after it, and the signed change
    FtueCharacter CharacterTarget;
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

enum class TurnOrderMovementCommandType { Enter, Move, Exit, Die };
DESCRIBE_ENUM(TurnOrderMovementCommandType, Enter, Move, Exit, Die)

/// A character's move within the turn order.
struct FtueTurnStartedOrderList {
    TurnOrderMovementCommandType MovementCommandType{};
    Guid CharacterGuid;
    int CurrentIndex = 0, NextIndex = 0;
};
BOOST_DESCRIBE_STRUCT(FtueTurnStartedOrderList, (), (MovementCommandType, CharacterGuid, CurrentIndex, NextIndex))

/// The ultimate charge that a character shows after an ability.
struct FtueUltimateMeter {
    FtueCharacter Character;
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
