#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/roster/TeamFitting.h"
#include "tests/client/PlaySession.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;

struct RequirementsSession : PlaySession {
    using PlaySession::PlaySession;
    std::vector<DungeonRequiredHeroResult> RequiredHeroes(std::initializer_list<const char*> names,
                                                          DungeonRequirementTagType type) {
        std::vector<DungeonRequiredHeroResult> asked;
        for (const auto& hero : Heroes(names)) asked.push_back({hero, "", type});
        return asked;
    }
};

struct RequirementsTest : ServicesTest {};

TEST_F(RequirementsTest, ValidatesATeamAgainstEachKind) {
    const Sandbox::LocalGateway gateway{
        {.player = NewPlayer().Owns("Drubb", {.level = 4}).Owns("Orlo", {.level = 2}).Owns("Jory", {.level = 1})}};
    RequirementsSession game(data, gateway);
    const EntryRequirementsValidator validator(GetService<IPlayerProfileService>());

    // Bram is a blue human tank, Fenna a red elf, Mogga and Drubb are orcs; Grunda is not unlocked.
    const auto fulfils = [&](auto ask, std::initializer_list<const char*> team) {
        auto asked = std::make_shared<EntryRequirements>();
        ask(*asked);
        const auto set = std::make_shared<EntryRequirementsModel>(asked);
        validator.ValidateRequirements({set}, game.Heroes(team));
        return set->IsFulfilled.Value();
    };
    const auto red = [](auto& asked) { asked.HeroColors = {CharacterColor::Red}; };
    const auto orcs = [](auto& asked) { asked.HeroRaces = {CharacterRace::Orc}; };
    const auto level4 = [](auto& asked) { asked.MinimumHeroLevel = 4; };
    const auto aKitchenHero = [](auto& asked) { asked.AllRequiredTagsForAnyHero = {"Team_Kitchen"}; };
    EXPECT_TRUE(fulfils(red, {"Bram", "Fenna"})); // one is enough
    EXPECT_FALSE(fulfils(red, {"Bram", "Mogga"}));
    EXPECT_TRUE(fulfils(orcs, {"Mogga", "Drubb"}));
    EXPECT_FALSE(fulfils(orcs, {"Mogga", "Bram"})); // all must be
    EXPECT_TRUE(fulfils(level4, {"Drubb"}));
    EXPECT_FALSE(fulfils(level4, {"Grunda"}));
    EXPECT_TRUE(fulfils(aKitchenHero, {"Fenna", "Bram"}));
    EXPECT_FALSE(fulfils(aKitchenHero, {}));
}

TEST_F(RequirementsTest, RequiredHeroesComeFirstInTheTeam) {
    const Sandbox::LocalGateway gateway{
        {.player = NewPlayer().Owns("Drubb", {.level = 4}).Owns("Orlo", {.level = 2}).Owns("Jory", {.level = 1})}};
    RequirementsSession game(data, gateway);
    using Type = DungeonRequirementTagType;
    auto asked = game.RequiredHeroes({"Drubb"}, Type::SpecificHero);
    std::ranges::copy(game.RequiredHeroes({"Mogga", "Grunda", "Drubb"}, Type::Race), std::back_inserter(asked));
    EXPECT_EQ(GetTeamWithRequiredHeroes(asked, game.Heroes({"Bram", "Fenna", "Mogga"})),
              game.Heroes({"Drubb", "Mogga", "Bram", "Fenna"}));
    std::ranges::copy(game.RequiredHeroes({"Bram"}, Type::Color), std::back_inserter(asked));
    EXPECT_THROW(GetTeamWithRequiredHeroes(asked, {}), NotSupportedException);
}

TEST_F(RequirementsTest, FitTeamReplacesHeroesThatDoNotQualify) {
    const Sandbox::LocalGateway gateway{
        {.player = NewPlayer().Owns("Drubb", {.level = 4}).Owns("Orlo", {.level = 2}).Owns("Jory", {.level = 1})}};
    RequirementsSession game(data, gateway);
    const EntryRequirementsValidator validator(GetService<IPlayerProfileService>());
    const auto elves = std::make_shared<EntryRequirements>();
    elves->HeroRaces = {CharacterRace::Elf};
    EXPECT_EQ(FitTeam(game.Heroes({"Bram", "Fenna"}), {std::make_shared<EntryRequirementsModel>(elves)},
                      GetService<ICharacterService>(), validator),
              game.Heroes({"Fenna", "Orlo"}));
}

TEST_F(RequirementsTest, FittedTeamCanEnterTheDungeon) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Owns("Drubb", {.level = 4}).Owns("Jory")}};
    RequirementsSession game(data, gateway);
    const auto& characters = GetService<ICharacterService>();
    const auto& dungeons = GetService<DungeonService>();
    auto& teams = GetService<TeamService>();
    const auto dungeon = dungeons.Get("socks_10"); // for orcs
    const auto team = teams.GetPlayerTeam();
    EXPECT_TRUE(dungeons.Get("socks_09")->CanEnter());
    EXPECT_FALSE(dungeon->CanEnter());

    const auto heroes =
        FitTeam(GetTeamWithRequiredHeroes(GetRequirementMatchingHeroes(*dungeon, characters), team->Characters()),
                dungeon->Requirements, characters, dungeons.EntryRequirementsValidator);
    EXPECT_EQ(heroes, game.Heroes({"Mogga", "Drubb"}));
    game.Await(teams.SetCharactersInTeam(team, heroes));
    dungeons.ValidateRequirements(teams); // as when the map is built
    EXPECT_TRUE(dungeon->CanEnter());
    EXPECT_EQ(GetDungeonEnemyRepresentative(*dungeon, characters)->Blueprint->NpcAttributes->Type, NpcType::Miniboss);
}

} // namespace Korvane::Client
