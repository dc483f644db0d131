#pragma once
#include "sandbox/GameData.h"

/// What people write in the data files where that is shorter than the record that clients read. Members of the record
/// can be written too.
namespace Korvane::Sandbox::Authoring {

/// A number for each of some resources.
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

/// Its name is its id.
struct AbilityForm : Ability {
    std::string Text;                                        // {p} is the value of @p, {p%} the same in percent
    std::vector<std::string> Steps;                          // see `ReadAbilitySteps`
    OrderedMap<std::string, std::vector<FixedPoint>> Values; // for the levels from 1 on
};
BOOST_DESCRIBE_STRUCT(AbilityForm, (Ability), (Text, Steps, Values))

/// Its first name is its id, the name of its pictures and, behind "token_", that of its tokens.
struct HeroForm : Character {
    std::string Team;
};
BOOST_DESCRIBE_STRUCT(HeroForm, (Character), (Team))

/// Its name is its id and, without blanks, that of its pictures.
struct EnemyForm : Character {
    std::string Letter; // stands for it in waves
    int Growth = 16;    // what a level adds to Health and Attack, in percent
};
BOOST_DESCRIBE_STRUCT(EnemyForm, (Character), (Letter, Growth))

/// Items of a loot table that come in the same amounts.
struct LootForm {
    std::vector<int> Amount; // one number, or the lowest and the highest
    std::vector<std::string> Always;
    Amounts Weights; // one of all weighted items in the table comes
    int Pity = 0;    // each comes at the latest in so many rolls
};
BOOST_DESCRIBE_STRUCT(LootForm, (), (Amount, Always, Weights, Pity))

struct LootTableForm {
    std::string Id, With; // a table above, whose items this one has as well
    std::vector<LootForm> Items;
};
BOOST_DESCRIBE_STRUCT(LootTableForm, (), (Id, With, Items))

struct DungeonForm {
    std::string Id, Name;
    std::string Waves;                        // a letter for each enemy, "/" between the waves
    int Level = 0;                            // of the enemies
    std::string Environment, LastEnvironment; // that of the last wave, when it is another one
    DungeonResourceCost Cost;
    int SoftCurrency = 0, Experience = 0;
    std::vector<LootForm> Loot;
    std::vector<ResourceQuantity> EachWin, FirstWin; // come on top
    std::optional<std::vector<std::string>> EntryRequirementsIds;
    std::optional<int> DailyLimit;
};
BOOST_DESCRIBE_STRUCT(DungeonForm, (),
                      (Id, Name, Waves, Level, Environment, LastEnvironment, Cost, SoftCurrency, Experience, Loot,
                       EachWin, FirstWin, EntryRequirementsIds, DailyLimit))

/// The dungeons stand in a row, and roads lead from each to the next one.
struct IslandForm : Island {
    OrderedMap<int, int> ShortCuts; // more roads, between dungeons counted from 1
    DungeonForm EachDungeon;        // what the dungeons don't say themselves
    std::vector<json::value> Dungeons;
};
BOOST_DESCRIBE_STRUCT(IslandForm, (Island), (ShortCuts, EachDungeon, Dungeons))

struct EventForm : Event {
    DateTime Start, End; // of its first run
};
BOOST_DESCRIBE_STRUCT(EventForm, (Event), (Start, End))

} // namespace Korvane::Sandbox::Authoring
