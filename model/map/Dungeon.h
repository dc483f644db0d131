/*
 * Describes a dungeon as plain data: what it costs, what it pays, the waves of enemies fought in
 * it and the conditions for entering. A Dungeon holds its cost, rewards and waves by value but
 * refers to its EntryRequirements by id, so those have to be looked up separately. The
 * Boost.Describe line after each struct lets generic code walk its fields by name.
 */
#pragma once
#include "model/events/Event.h"
#include "model/heroes/Character.h"

namespace Korvane::Model {

// None has to stay first: a value-initialized scope, as in Dungeon, takes the enumerator with
// value 0.
enum class MultiplayerScope { None, Global, Guild };
DESCRIBE_ENUM(MultiplayerScope, None, Global, Guild)

struct Enemy {
    Guid NpcId; // of its character
    int NpcLevel = 0;
    std::optional<CharacterColor> Color;
    bool IsMultiplayer = false; // fought by several players together
};
// Generic code sees only the fields listed here. A field added to the struct but not to this list
// is passed over without an error.
BOOST_DESCRIBE_STRUCT(Enemy, (), (NpcId, NpcLevel, Color, IsMultiplayer))

struct Wave : IdItemBase<Guid> {
    int Index = 0; // waves are played in this order
    std::string AssetId;
    std::vector<Enemy> Enemies;
};
BOOST_DESCRIBE_STRUCT(Wave, (IdItemBase<Guid>), (Index, AssetId, Enemies))

struct DungeonResourceCost {
    std::string ResourceId;
    int ResourceAmount = 0;
};
BOOST_DESCRIBE_STRUCT(DungeonResourceCost, (), (ResourceId, ResourceAmount))

struct DungeonLootTable {
    std::string LootTableId;
};
BOOST_DESCRIBE_STRUCT(DungeonLootTable, (), (LootTableId))

struct DungeonRewards {
    int SoftCurrencyAmount = 0, PlayerExperience = 0;
    std::optional<DungeonLootTable> LootTable;
    std::vector<RewardTier> MultiplayerRewardTiers;
};
BOOST_DESCRIBE_STRUCT(DungeonRewards, (), (SoftCurrencyAmount, PlayerExperience, LootTable, MultiplayerRewardTiers))

struct Dungeon : RepositoryItemBase<std::string> {
    // Static, so it is not part of a dungeon's data and does not belong in the description below.
    static constexpr int MaxRating = 3;

    std::string Name;
    std::optional<std::vector<std::string>> EntryRequirementsIds;
    DungeonResourceCost Cost;
    DungeonRewards Rewards;
    std::optional<std::vector<Wave>> Waves;
    // The type is qualified because the field takes over its plain name inside the struct.
    Model::MultiplayerScope MultiplayerScope{};

    bool IsMultiplayer() const { return MultiplayerScope != Model::MultiplayerScope::None; }
};
BOOST_DESCRIBE_STRUCT(Dungeon, (RepositoryItemBase<std::string>),
                      (Name, EntryRequirementsIds, Cost, Rewards, Waves, MultiplayerScope))

/// The conditions that a team must meet to enter a dungeon.
struct EntryRequirements : RepositoryItemBase<std::string> {
    using Texts = std::vector<std::string>;

    std::string Description;
    FixedPoint MinimumHeroPower;
    int MinimumHeroLevel = 0, MinimumHeroStars = 0;
    // An absent list and an empty one are distinct values, so code that reads these fields has to
    // handle both.
    std::optional<Texts> AnyRequiredTagsForAllHeroes, AnyRequiredTagsForAnyHero;
    std::optional<Texts> AllRequiredTagsForAllHeroes, AllRequiredTagsForAnyHero;
    std::optional<std::vector<HeroRole>> HeroRoles;
    std::optional<std::vector<CharacterRace>> HeroRaces;
    std::optional<std::vector<CharacterColor>> HeroColors;
    int MinimumPlayerLevel = 0;
    FixedPoint MinimumTeamPower;
};
BOOST_DESCRIBE_STRUCT(EntryRequirements, (RepositoryItemBase<std::string>),
                      (Description, MinimumHeroPower, MinimumHeroLevel, MinimumHeroStars, AnyRequiredTagsForAllHeroes,
                       AnyRequiredTagsForAnyHero, AllRequiredTagsForAllHeroes, AllRequiredTagsForAnyHero, HeroRoles,
                       HeroRaces, HeroColors, MinimumPlayerLevel, MinimumTeamPower))

} // namespace Korvane::Model
