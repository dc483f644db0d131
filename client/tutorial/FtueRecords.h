#pragma once
#include "client/store/payment/PaymentService.h"
#include "engine/assets/Asset.h"

/// What the tutorial's steps refer to. All of it is authored, and nothing changes it.
namespace Korvane::Client {

/// A character of the game data.
struct FtueCharacter : Engine::Asset {
    Guid Id;
    BOOST_DESCRIBE_CLASS(FtueCharacter, (Engine::Asset), (Id), (), ())
};

struct FtueAbility : Engine::Asset {
    Guid Id;
    BOOST_DESCRIBE_CLASS(FtueAbility, (Engine::Asset), (Id), (), ())
};

/// A card of the hand.
struct FtueCard : Engine::Asset {
    Guid Id;
    int Level = 0;
    std::shared_ptr<const FtueAbility> Ability;
    BOOST_DESCRIBE_CLASS(FtueCard, (Engine::Asset), (Id, Level, Ability), (), ())
};

struct FtueResource : Engine::Asset {
    std::string Name; // the id of the resource
    unsigned Amount = 0;
    BOOST_DESCRIBE_CLASS(FtueResource, (Engine::Asset), (Name, Amount), (), ())
};

/// A tile of the scripted shop.
struct FtueShopProduct : Engine::Asset {
    ProductCategory Category{};
    std::string Name, IconPath;
    unsigned Amount = 0;
    std::string LocalizedPrice, Tag;
    BOOST_DESCRIBE_CLASS(FtueShopProduct, (Engine::Asset), (Category, Name, IconPath, Amount, LocalizedPrice, Tag), (),
                         ())
};

/// Base of what a scripted battle shows.
struct FtueCombatDirectorBlueprint : Engine::Asset {
    ~FtueCombatDirectorBlueprint() override = 0;
    BOOST_DESCRIBE_CLASS(FtueCombatDirectorBlueprint, (Engine::Asset), (), (), ())
};

inline FtueCombatDirectorBlueprint::~FtueCombatDirectorBlueprint() = default;

} // namespace Korvane::Client
