#pragma once
#include "client/services/payment/PaymentService.h"
#include "engine/assets/Asset.h"

/// Authored, read-only records used by the tutorial's steps.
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

/// What one step of a scripted battle shows.
struct FtueCombatDirectorBlueprint : Engine::Asset {
    ~FtueCombatDirectorBlueprint() override = 0;
    BOOST_DESCRIBE_CLASS(FtueCombatDirectorBlueprint, (Engine::Asset), (), (), ())
};
inline FtueCombatDirectorBlueprint::~FtueCombatDirectorBlueprint() = default;

} // namespace Korvane::Client
