#pragma once
#include "model/heroes/Character.h"

// The costs of upgrading a hero.

namespace Korvane::Model {

struct LevelRequirements {
    int Level = 0, Potions = 0, SoftCurrency = 0;
};
BOOST_DESCRIBE_STRUCT(LevelRequirements, (), (Level, Potions, SoftCurrency))

struct LevelingConfig {
    static constexpr const char* ConfigKey = "LevelingConfig";
    std::vector<LevelRequirements> LevelingRequirements;
};
BOOST_DESCRIBE_STRUCT(LevelingConfig, (), (LevelingRequirements))

struct StarRatingRequirement {
    int Stars = 0, TokensToUnlock = 0;
};
BOOST_DESCRIBE_STRUCT(StarRatingRequirement, (), (Stars, TokensToUnlock))

struct StarRatingRequirements {
    HeroRarity Rarity{};
    std::vector<StarRatingRequirement> Requirements;
};
BOOST_DESCRIBE_STRUCT(StarRatingRequirements, (), (Rarity, Requirements))

struct StarRatingConfig {
    static constexpr const char* ConfigKey = "StarRatingConfig";
    std::vector<Model::StarRatingRequirements> StarRatingRequirements;
};
BOOST_DESCRIBE_STRUCT(StarRatingConfig, (), (StarRatingRequirements))

/// Material that depends on one trait of the hero.
template <class Trait> struct AscensionMaterial {
    int Amount = 0;
    OrderedMap<Trait, std::string> ResourceIds;
    BOOST_DESCRIBE_CLASS(AscensionMaterial, (), (Amount, ResourceIds), (), ())
};

struct AscensionCatalystRequirements {
    int Amount = 0;
    std::string ResourceId;
};
BOOST_DESCRIBE_STRUCT(AscensionCatalystRequirements, (), (Amount, ResourceId))

struct AscensionRequirements {
    int Tier = 0;
    AscensionMaterial<CharacterColor> Color;
    AscensionMaterial<CharacterRace> Racial;
    AscensionMaterial<HeroRole> Role;
    AscensionCatalystRequirements Catalyst;
};
BOOST_DESCRIBE_STRUCT(AscensionRequirements, (), (Tier, Color, Racial, Role, Catalyst))

struct AscensionConfig {
    static constexpr const char* ConfigKey = "AscensionConfig";
    std::vector<Model::AscensionRequirements> AscensionRequirements;
};
BOOST_DESCRIBE_STRUCT(AscensionConfig, (), (AscensionRequirements))

struct UnlockingThreshold {
    HeroRarity Rarity{};
    int InitialStarRating = 0, TokensToUnlock = 0;
};
BOOST_DESCRIBE_STRUCT(UnlockingThreshold, (), (Rarity, InitialStarRating, TokensToUnlock))

struct UnlockingConfig {
    static constexpr const char* ConfigKey = "UnlockingConfig";
    std::vector<UnlockingThreshold> Thresholds;
};
BOOST_DESCRIBE_STRUCT(UnlockingConfig, (), (Thresholds))

} // namespace Korvane::Model
