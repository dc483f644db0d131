#pragma once
#include "sandbox/GameData.h"

/// The compact formats used in the data files. Members of the underlying record can be set as well.
namespace Korvane::Sandbox::Authoring {

/// Amounts by resource id.
using Amounts = OrderedMap<std::string, int>;

struct ResourceDefinition : Resource {
    Amounts Price; // unit price, by currency
    int Start = 0; // a new player's balance
};
BOOST_DESCRIBE_STRUCT(ResourceDefinition, (Resource), (Price, Start))

/// Every hero has tokens. In the texts {name} is the whole name, {first} the first one.
struct TokenDefinition {
    std::string Name, Description;
    OrderedMap<HeroRarity, Amounts> Prices;
};
BOOST_DESCRIBE_STRUCT(TokenDefinition, (), (Name, Description, Prices))

/// Its name is its id.
struct AbilityDefinition : Ability {
    std::string Text;                                        // {p} is the value of @p, {p%} the same in percent
    std::vector<std::string> Steps;                          // see `ReadAbilitySteps`
    OrderedMap<std::string, std::vector<FixedPoint>> Values; // for the levels from 1 on
};
BOOST_DESCRIBE_STRUCT(AbilityDefinition, (Ability), (Text, Steps, Values))

/// The first name is the id, the asset id and, prefixed with "token_", the token's id.
struct HeroDefinition : Character {
    std::string Team;
};
BOOST_DESCRIBE_STRUCT(HeroDefinition, (Character), (Team))

/// The name is the id and, without spaces, the asset id.
struct EnemyDefinition : Character {
    std::string Letter; // stands for it in waves
    int Growth = 16;    // what a level adds to Health and Attack, in percent
};
BOOST_DESCRIBE_STRUCT(EnemyDefinition, (Character), (Letter, Growth))

/// A group of loot items with the same amount.
struct LootDefinition {
    std::vector<int> Amount; // one number, or the lowest and the highest
    std::vector<std::string> Always;
    Amounts Weights; // one weighted item of the table drops per roll
    int Pity = 0;    // each is guaranteed within this many rolls
};
BOOST_DESCRIBE_STRUCT(LootDefinition, (), (Amount, Always, Weights, Pity))

struct LootTableDefinition {
    std::string Id, With; // an earlier table whose items are included
    std::vector<LootDefinition> Items;
};
BOOST_DESCRIBE_STRUCT(LootTableDefinition, (), (Id, With, Items))

struct DungeonDefinition {
    std::string Id, Name;
    std::string Waves;                        // a letter for each enemy, "/" between the waves
    int Level = 0;                            // of the enemies
    std::string Environment, LastEnvironment; // the latter overrides the last wave's
    DungeonResourceCost Cost;
    int SoftCurrency = 0, Experience = 0; // for the first win
    int Repeat = 100;                     // what every other win pays of these two, in percent
    std::vector<LootDefinition> Loot;
    std::vector<ResourceQuantity> EachWin, FirstWin; // in addition to Loot
    std::optional<std::vector<std::string>> EntryRequirementsIds;
    std::optional<int> DailyLimit;
};
BOOST_DESCRIBE_STRUCT(DungeonDefinition, (),
                      (Id, Name, Waves, Level, Environment, LastEnvironment, Cost, SoftCurrency, Experience, Repeat,
                       Loot, EachWin, FirstWin, EntryRequirementsIds, DailyLimit))

/// The dungeons form a path: each is adjacent to the next.
struct IslandDefinition : Island {
    OrderedMap<int, int> ShortCuts; // extra links between dungeons, numbered from 1
    DungeonDefinition EachDungeon;  // defaults for the dungeons
    std::vector<json::value> Dungeons;
};
BOOST_DESCRIBE_STRUCT(IslandDefinition, (Island), (ShortCuts, EachDungeon, Dungeons))

struct EventDefinition : Event {
    DateTime Start, End; // of its first run
};
BOOST_DESCRIBE_STRUCT(EventDefinition, (Event), (Start, End))

} // namespace Korvane::Sandbox::Authoring
