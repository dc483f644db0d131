#pragma once
#include "client/combat_hud/turn_order/TurnOrderMovementCommand.h"
#include "client/store/payment/PaymentService.h"
#include "engine/assets/Asset.h"
#include "model/heroes/Stats.h"

/// Authored, read-only records used by the tutorial's steps and scripted battles.
namespace Korvane::Client {

/// A character of the game data. In a battle it refers to the combatant of that character.
struct FtueCharacter : Engine::Asset {
    static constexpr const char* Folder = "resources/Ftue/Characters/";
    Guid Id;
    BOOST_DESCRIBE_CLASS(FtueCharacter, (Engine::Asset), (Id), (), ())
};
using FtueCharacterPtr = std::shared_ptr<const FtueCharacter>;

/// An ability of the game data. Each hero has an own copy of a shared ability, with an own id.
struct FtueAbility : Engine::Asset {
    static constexpr const char* Folder = "resources/Ftue/Abilities/";
    Guid Id;
    BOOST_DESCRIBE_CLASS(FtueAbility, (Engine::Asset), (Id), (), ())
};
using FtueAbilityPtr = std::shared_ptr<const FtueAbility>;

/// A card of the hand. An enemy's card has no id.
struct FtueCard : Engine::Asset {
    static constexpr const char* Folder = "resources/Ftue/Cards/";
    Guid Id;
    int Level = 1;
    FtueAbilityPtr Ability;
    BOOST_DESCRIBE_CLASS(FtueCard, (Engine::Asset), (Id, Level, Ability), (), ())
};
using FtueCardPtr = std::shared_ptr<const FtueCard>;

/// The id of a character, an ability or a card; the empty GUID if none is named.
template <std::derived_from<Engine::Asset> T> Guid IdOf(const std::shared_ptr<const T>& record) {
    return record ? record->Id : Guid();
}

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
