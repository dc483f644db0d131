#pragma once
#include "sandbox/GameData.h"

/// What stands in the data files where that is shorter than the record that clients read.
namespace Korvane::Sandbox::Authoring {

/// How many of each resource.
using Amounts = OrderedMap<std::string, int>;

struct ResourceForm : Resource {
    Amounts Price; // of one, by what it is paid with
    int Start = 0; // what a new player has
};
BOOST_DESCRIBE_STRUCT(ResourceForm, (Resource), (Price, Start))

/// Every hero has tokens. In the texts {name} is the whole name, {first} the first one.
struct TokenForm {
    std::string Name, Description;
    OrderedMap<HeroRarity, Amounts> Prices;
};
BOOST_DESCRIBE_STRUCT(TokenForm, (), (Name, Description, Prices))

/// The hero's first name is the id, the name of its pictures and, behind "token_", of its tokens.
struct HeroForm {
    std::string Name, Description, Team;
    CharacterColor Color{};
    CharacterRace Race{};
    HeroRole Role{};
    HeroRarity Rarity{};
    Model::Stats Stats;
    std::string Landing, Special;
    std::vector<std::string> Cards;
};
BOOST_DESCRIBE_STRUCT(HeroForm, (),
                      (Name, Description, Team, Color, Race, Role, Rarity, Stats, Landing, Special, Cards))

/// The name is the id and, without blanks, that of its pictures.
struct EnemyForm {
    std::string Letter; // stands for it in waves
    std::string Name, Description;
    CharacterColor Color{};
    CharacterRace Race = CharacterRace::Orc;
    NpcType Type{};
    Model::Stats Stats{.Spirit = 10, .Critical = 5, .Speed = 100};
    int Growth = 16; // what a level adds to Health and Attack, in percent
    std::vector<std::string> Abilities;
};
BOOST_DESCRIBE_STRUCT(EnemyForm, (), (Letter, Name, Description, Color, Race, Type, Stats, Growth, Abilities))

/// The name is the id. What does damage harms the enemies and gives hiding fighters away.
struct AbilityForm {
    std::string Name;
    AbilityType Type{};
    AbilitySubType SubType{};
    Stat MainAffectedStat{};
    std::string Text;                                        // {p} is the value of @p, {p%} the same in percent
    std::vector<std::string> Steps;                          // see `ReadAbilitySteps`
    OrderedMap<std::string, std::vector<FixedPoint>> Values; // for the levels from 1 on
};
BOOST_DESCRIBE_STRUCT(AbilityForm, (), (Name, Type, SubType, MainAffectedStat, Text, Steps, Values))

/// Items of a loot table with something in common.
struct LootForm {
    std::vector<int> Amount; // one number, or the lowest and the highest
    std::vector<std::string> Always;
    Amounts Weights; // one of all weighted items in the table comes
    int Pity = 0;    // each comes at the latest in so many rolls
};
BOOST_DESCRIBE_STRUCT(LootForm, (), (Amount, Always, Weights, Pity))

struct LootTableForm {
    std::string Id, With; // an earlier table whose items this one has as well
    std::vector<LootForm> Items;
};
BOOST_DESCRIBE_STRUCT(LootTableForm, (), (Id, With, Items))

struct PlayerLevelForm {
    int Level = 0, XpRequired = 0;
    Amounts Rewards;
};
BOOST_DESCRIBE_STRUCT(PlayerLevelForm, (), (Level, XpRequired, Rewards))

struct PlayerLevelingForm {
    Amounts EachLevel; // comes on top
    std::vector<PlayerLevelForm> Levels;
};
BOOST_DESCRIBE_STRUCT(PlayerLevelingForm, (), (EachLevel, Levels))

struct EventForm : Event {
    DateTime Start, End; // of its first run
};
BOOST_DESCRIBE_STRUCT(EventForm, (Event), (Start, End))

struct PassTierForm {
    int ScoreRequired = 0;
    Amounts Free, Premium;
};
BOOST_DESCRIBE_STRUCT(PassTierForm, (), (ScoreRequired, Free, Premium))

struct BattlePassForm {
    std::string Name;
    std::vector<PassTierForm> Rewards;
};
BOOST_DESCRIBE_STRUCT(BattlePassForm, (), (Name, Rewards))

struct ProductForm {
    std::string Name, Category, Icon;
    int UsdCents = 0, PurchaseCap = 0;
    Amounts Items;
};
BOOST_DESCRIBE_STRUCT(ProductForm, (), (Name, Category, Icon, UsdCents, PurchaseCap, Items))

struct DungeonForm {
    std::string Id, Name;
    std::string Waves;                        // a letter for each enemy, "/" between the waves
    int Level = 0;                            // of the enemies
    std::string Environment, LastEnvironment; // that of the last wave, when it is another one
    DungeonResourceCost Cost;
    int SoftCurrency = 0, Experience = 0;
    std::vector<LootForm> Loot;
    Amounts EachWin, FirstWin; // come on top
    std::vector<std::string> EntryRequirementsIds;
};
BOOST_DESCRIBE_STRUCT(DungeonForm, (),
                      (Id, Name, Waves, Level, Environment, LastEnvironment, Cost, SoftCurrency, Experience, Loot,
                       EachWin, FirstWin, EntryRequirementsIds))

/// The dungeons stand in a row, and roads lead from each to the next one.
struct IslandForm {
    std::string Id, Name, Description, AssetsId;
    IslandType Type{};
    std::optional<Model::UnlockRequirement> UnlockRequirement;
    std::optional<int> DailyLimit;  // of each dungeon
    OrderedMap<int, int> ShortCuts; // more roads, between dungeons counted from 1
    DungeonForm EachDungeon;        // what the dungeons don't say themselves
    std::vector<json::value> Dungeons;
};
BOOST_DESCRIBE_STRUCT(IslandForm, (),
                      (Id, Name, Description, AssetsId, Type, UnlockRequirement, DailyLimit, ShortCuts, EachDungeon,
                       Dungeons))

} // namespace Korvane::Sandbox::Authoring
