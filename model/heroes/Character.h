#pragma once
#include "model/heroes/Stats.h"

namespace Korvane::Model {

enum class CharacterColor { Default, None, Red, Blue, Green, Purple, Yellow };
DESCRIBE_ENUM(CharacterColor, Default, None, Red, Blue, Green, Purple, Yellow)
enum class CharacterRace { Elf, Human, Orc };
DESCRIBE_ENUM(CharacterRace, Elf, Human, Orc)
enum class HeroRarity { Great, Rare, Epic, Legendary };
DESCRIBE_ENUM(HeroRarity, Great, Rare, Epic, Legendary)
enum class HeroRole { Tank, Damage, Support };
DESCRIBE_ENUM(HeroRole, Tank, Damage, Support)
enum class NpcType { Minion, Normal, Miniboss, RaidBoss };
DESCRIBE_ENUM(NpcType, Minion, Normal, Miniboss, RaidBoss)

/// False for Default and None.
constexpr bool HasColor(CharacterColor color) {
    return color != CharacterColor::Default && color != CharacterColor::None;
}

struct HeroAttributes {
    HeroRarity Rarity{};
    HeroRole Role{};
    std::string TokenResourceId; // the resource that counts this hero's tokens
};
BOOST_DESCRIBE_STRUCT(HeroAttributes, (), (Rarity, Role, TokenResourceId))

struct NpcAttributes {
    NpcType Type{};
    Stats StatsGrowth; // gain for each level above 1
};
BOOST_DESCRIBE_STRUCT(NpcAttributes, (), (Type, StatsGrowth))

/// The definition of a hero or an enemy in the game data. Battles never modify it.
struct Character : RepositoryItemBase<Guid> {
    std::string AssetId, AvatarResourceId, Name, Description;
    Stats BaseStats;
    CharacterColor BaseColor{};
    CharacterRace Race{};
    Guid LandingAbilityId; // runs when the character enters a wave; empty when there is none
    std::vector<Guid> ActiveAbilityIds, PassiveAbilityIds;
    std::optional<std::vector<std::string>> Tags;
    std::optional<Model::HeroAttributes> HeroAttributes; // of heroes
    std::optional<Model::NpcAttributes> NpcAttributes;   // of enemies
};
BOOST_DESCRIBE_STRUCT(Character, (RepositoryItemBase<Guid>),
                      (AssetId, AvatarResourceId, Name, Description, BaseStats, BaseColor, Race, LandingAbilityId,
                       ActiveAbilityIds, PassiveAbilityIds, Tags, HeroAttributes, NpcAttributes))

} // namespace Korvane::Model
