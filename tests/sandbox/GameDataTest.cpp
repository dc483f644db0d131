#include "sandbox/GameData.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/data/Files.h"
#include "sandbox/NewPlayer.h"
#include "sandbox/Player.h"
#include "tests/common/TempFolder.h"
#include "tests/strategy/Battle.h"
#include <gmock/gmock.h>
#include <random>
#include <set>

namespace Korvane::Sandbox {
using namespace Combat;

static const GameData& Data() {
    static const auto data = LoadGameData("sandbox/data");
    return *data;
}

TEST(GameData, ReportsAllErrorsWithFileAndLine) {
    const TempFolder temp, content;
    const auto folder = temp.path / "";
    create_directories(content.path / "resources");
    for (const std::filesystem::path part : {"bundles", "resources/UI", "resources/Combat"})
        create_directory_symlink(absolute("content" / part), content.path / part);
    ReplaceFile(content.path / "resources/StoryDialog/StoryDialogs.json",
                R"({ "DungeonStoryDialogs": [{ "Id": "frogs",
                     "ConditionList": [{ "Value": "meadow_20" }] }] })");
    const struct {
        const char *file, *content; // ' stands for "
        std::vector<const char*> errors;
    } files[] = {
        {"heros/Ada.json", "{}", {"1: no data has the name heros, did you mean 'heroes'?"}},
        {"gachas.json",
         "[{ 'Id': 'drawer', 'Nmae': 'The Odd Drawer',\n"
         "   'Cost': { 'ResourceId': 'currency_soft', 'Amount': 'much' },\n"
         "   'LootTableId': 'loot_drwer' }]",
         {"1: Gacha has no field 'Nmae', did you mean 'Name'?", "2: a number is expected here",
          "3: 'loot_drwer' is not in loottables, did you mean 'loot_drawer'?"}},
        {"requirements.json",
         "[{ 'Id': 'elves_only', 'AllRequiredTagsForAllHeroes': ['Race_Elf'] },\n { 'Id': 'elves_only',\n"
         "   'AllRequiredTagsForAllHeroes': ['Race_Elk'], 'MinimumHeroLevel': -5 },\n {}]",
         {"2: this is there twice", "3: 'Race_Elk' is not in characters, did you mean 'Race_Elf'?",
          "3: this can't be negative", "4: this has no id"}},
        {"resources.json",
         "[{ 'Id': 'spoon', 'Name': 'Ladle' },\n { 'Id': 'fork', 'IconAssetPath': 'currency_soft' }]",
         {"1: the name is part of 'Bram Ladle'", "1: 'spoon' needs the file content/resources/UI/Icons/spoon.json",
          "2: a resource needs a name and an icon"}},
        {"heroes/Bram.json",
         "{ 'Name': 'Bram Ladle', 'LandingAbilityId': 'Good Morning!',\n"
         "  'ActiveAbilityIds': ['Solid Thwack', 'Wide Sweep', 'Solid Thwak', 'Everything Soup'] }",
         {"1: everybody needs Health, Attack and Speed", "1: a hero needs three Active cards and a Special",
          "1: a hero needs a BaseColor", "2: 'Solid Thwak' is not in abilities, did you mean 'Solid Thwack'?"}},
        {"enemies/Gull.json",
         "{ 'Letter': 'b', 'Name': 'Gull', 'BaseStats': { 'Health': 1, 'Attack': 1 }, 'ActiveAbilityIds': ['Look "
         "Away'] }",
         {"1: 'Gull' needs the file content/bundles/gull3d/ID_Character_Visual.json",
          "1: 'Gull' needs the file content/bundles/gull2d/Icon.json", "1: the letter stands for Dust Bunny already",
          "1: an enemy needs an attack"}},
        {"enemies/Cloud.json",
         "{ 'Letter': 'z', 'Name': 'Cloud', 'BaseStats': { 'Health': 1, 'Attack': 1 }, 'ActiveAbilityIds': ['Nibble', "
         "'Rain Check'] "
         "}",
         {"1: 'Cloud' needs the file content/bundles/cloud3d/ID_Character_Visual.json",
          "1: 'Cloud' needs the file content/bundles/cloud2d/Icon.json", "1: 'Rain Check' must work without cards"}},
        {"abilities.json",
         "[{ 'Name': 'Bonk', 'Text': 'Bonk for {p%}.', 'Steps': ['Damge(SelectedEnemy, 5)'] },\n"
         " { 'Name': 'Soup', 'Text': 'Soup.', 'Steps': ['Heal(TargetExtreme(AllAllies, Health, LowestPercent))'] },\n"
         " { 'Name': 'Sip', 'Text': 'Sip.', 'Steps': ['hit(SelectedEnemy, atk'] },\n"
         " { 'Name': 'Nap', 'Text': 'Nap.', 'Type': 'Landing', 'Steps': ['tant',\n"
         "   'Heal(SelectedEnemy, Targets(Self))'], 'Values': { 'f': [0,5, 1, 2] } },\n"
         " { 'Name': 'Yawn', 'Text': 'Yawn.',\n"
         "   'Steps': ['ModifyExhaustionOverTime(SelectedEnemy, Stunned, 1, Slep, Debuff)'] }]",
         {"1: there is no step 'Damge', did you mean 'Damage'?",
          "1: the text names a value that the ability doesn't have",
          "2: the Condition of TargetExtreme can't be 'LowestPercent', did you mean 'LowestPercentage'?",
          "2: the Amount of Heal is missing", "3: Can't read an ability from '' on.",
          "4: nobody is selected when a wave begins", "5: the Amount of Heal can't be what Targets gives",
          "4: 'tant' does nothing", "5: f needs 3 values, one for each level",
          "7: 'Slep' needs the file content/resources/Combat/Effects/Slep.json"}},
        {"node.json",
         "[{ 'Id': 'moon', 'IslandId': 'toast', 'AdjacentMapNodeIds': ['toast_12'] }]",
         {"1: there is no dungeon 'moon'", "1: no road leads here", "1: no road leads back from toast_12"}},
        {"dungeons.json",
         "[{ 'Id': 'attic', 'Level': 1, 'Waves': 'bbbbb/?', 'Cost': { 'ResourceId': 'score_jam', 'ResourceAmount': 1 } "
         "},\n"
         " { 'Id': 'cellar', 'LastEnvironment': 'ToastedHills', 'Loot': [{ 'Amount': [1], 'Always': ['item_xp_potion'] "
         "}],\n"
         "   'Cost': { 'ResourceId': 'energy_campaign', 'ResourceAmount': 6 } }]",
         {"1: no enemy has the letter '?'", "1: a dungeon must cost something that an exchange sells",
          "1: every victory needs loot", "1: a dungeon needs waves of one to four enemies",
          "1: a dungeon needs an environment", "2: a dungeon needs waves of one to four enemies"}},
        {"loottables.json",
         "{ 'Id': 'loot_x',\n"
         "  'Items': [{ 'Amount': [1], 'Always': ['score_jam'] }, { 'Amount': [2, 1], 'Weights': { 'score_jam': 1 } }] "
         "}",
         {"2: score_jam is in the table twice",
          "2: score_jam needs an amount, and a weight if it doesn't always come"}},
        {"islands.json",
         "{ 'Id': 'fog', 'AssetsId': 'Fog',\n"
         "  'EachDungeon': { 'Environment': 'Medow', 'Cost': { 'ResourceId': 'energy_campaign', 'ResourceAmount': 6 "
         "},\n"
         "    'Loot': [{ 'Amount': [1], 'Always': ['item_xp_poton'] },\n"
         "      { 'Always': ['currency_hard'] }] },\n"
         "  'Dungeons': [{ 'Waves': 'b', 'Level': 1 },\n"
         "    { 'Waves': 'b' }] }",
         {"1: 'Fog' needs the file content/bundles/id_fog/Fog.json or content/bundles/fog/Main_Screen_Banner.json",
          "1: content/bundles/id_main_labyrinth_nodes/MainPins.json has no node for fog",
          "1: this needs the file content/bundles/id_fog_nodes/fog.json",
          "2: 'Medow' needs the file content/bundles/medow/Medow.json",
          "3: 'item_xp_poton' is not in resources, did you mean 'item_xp_potion'?",
          "4: currency_hard needs an amount, and a weight if it doesn't always come", "6: a dungeon needs a Level"}},
        {"events.json",
         "{ 'Id': 'event_moths', 'ScoringResourceId': 'score_jam', 'RewardTiers': [\n"
         "  { 'Interval': { 'LowerBound': 1, 'UpperBound': 5 }, 'LootTableId': 'loot_socks_1' },\n"
         "  { 'Interval': { 'LowerBound': 5, 'UpperBound': 9 }, 'LootTableId': 'loot_socks_2' }] }",
         {"1: an event must end after its start", "1: an event needs an island",
          "3: the ranks of the reward tiers must go up"}},
        {"configs/UnlockingConfig.json",
         "{ 'Thresholds': [{ 'Rarity': 'Great' }, { 'Rarity': 'Rare' }, { 'Rarity': 'Epic' }] }",
         {"1: the price of Legendary heroes is missing"}},
        {"configs/DailyQuests.json",
         "{ 'GachaClaimed': { 'Id': 'GachaClaimed' } }",
         {"1: OtherQuestsCompleted is missing or disabled"}},
        {"configs/HybridCombatConfig.json",
         "{ 'CardDrawSettings': { 'BaseHandSize': 11 } }",
         {"1: CardDrawSettings must give a team 1 to 10 cards"}},
        {"configs/PlayerLevelingConfig.json",
         "{ 'Levels': [{ 'Level': 1 },\n"
         "  { 'Level': 3, 'Rewards': [{ 'currency_soft': 1 }] }] }",
         {"2: number 2 belongs here", "2: a level needs more experience than the one before"}},
        {"battlepass.json",
         "{ 'Name': 'July', 'Rewards': [{ 'ScoreRequired': 150 },\n"
         "  { 'ScoreRequired': 36 }] }",
         {"2: a reward can't need less than the one before"}},
        {"configs/PlayerTeamConfig.json",
         "{ 'DefaultCharacterIds': ['Bram', 'Dust Bunny'] }",
         {"1: a player starts with 1 to 4 different heroes"}},
        {"products.json",
         "{ 'Name': 'Nothing', 'Icon': 'gems_pinch', 'Category': 'Offer' }",
         {"1: an Offer needs a cap"}},
        {"merchants.json",
         "{ 'Id': 'moth', 'CurrencyResourceId': 'currency_soft', 'RefreshResourceId': 'token_of_the_month',\n"
         "  'LootTables': [{ 'Tier': 1, 'LootTableId': 'loot_hard_1' }, { 'Tier': 3, 'LootTableId': 'loot_x' }] }",
         {"1: a merchant needs a loot table for tier 2", "1: no price in currency_soft for energy_campaign, score_jam",
          "1: 'token_of_the_month' is not in resources, did you mean 'token_fenna'?"}},
    };
    std::vector<std::string> expected{"StoryDialogs.json:2: 'meadow_20' is not in node, did you mean 'meadow_10'?"};
    for (const auto& [file, content, errors] : files) {
        std::string text = content;
        std::ranges::replace(text, '\'', '"');
        ReplaceFile(folder / file, text);
        for (const auto* error : errors) expected.push_back(file + std::string(":") + error);
    }
    const auto findErrors = [&] {
        std::vector<std::string> found;
        try {
            LoadGameData("sandbox/data", {"tests/data", folder}, content.path);
        } catch (const FormatException& failure) {
            std::string all = failure.what();
            for (const auto& path : {folder, content.path / "resources/StoryDialog/"})
                for (std::size_t at; (at = all.find(path.string())) != all.npos;) all.erase(at, path.string().size());
            std::ranges::replace(all, '"', '\'');
            std::istringstream lines(all);
            for (std::string line; std::getline(lines, line);) found.push_back(line);
        }
        return found;
    };
    EXPECT_THAT(findErrors(), testing::UnorderedElementsAreArray(expected));

    // What an unreadable file has is missing everywhere, so it is reported alone.
    ReplaceFile(folder / "rivals.json", "[\"Wobbly Wilma\",\n \"Sir Maybe\"");
    EXPECT_THAT(findErrors(), testing::ElementsAre("rivals.json:2: incomplete JSON"));
}

// ---- battles ------------------------------------------------------------------------------------------------------

struct NoTeams : IReadOnlyPlayerTeamRepository {
    std::shared_ptr<PlayerTeam> Get(const Guid&) const override { return nullptr; }
    std::vector<std::shared_ptr<PlayerCombatant>> GetCombatants(const Guid&) const override { return {}; }
};

/// Runs battles with the AI playing both sides.
struct BattleSimulator {
    /// Returns whether the heroes have won.
    bool Fight(const std::string& dungeonId, const std::vector<std::shared_ptr<const Combatant>>& heroes, int seed) {
        const auto battle = states.Create(Data().Dungeons.Get(dungeonId), heroes, seed);
        Hybrid::CombatManager manager(states, *Data().HybridControllers);
        const auto turnStarted = manager.TurnStarted.Subscribe(
            [&](const auto&) { turns += battle->CurrentTurnOrder.CurrentTeam == &battle->Players; });
        const auto abilityExecuting = manager.AbilityExecuting.Subscribe([&](const auto&) {
            if (Watch) Watch(*battle, false);
        });
        const auto abilityExecuted = manager.AbilityExecuted.Subscribe([&](const auto&) {
            if (Watch) Watch(*battle, true);
            played.insert(battle->CurrentTurnOrder.CurrentCombatant->CurrentAbility->Ability->Name);
        });
        manager.Initialize(battle);
        for (manager.EnsureTurnInProcess(); !battle->IsCompleted(); manager.EnsureTurnInProcess())
            manager.Execute(Hybrid::AiInputStrategy().Execute(*battle));
        return !battle->Players.AllDead();
    }

    /// Sees the battle before and after each ability.
    std::function<void(const CombatState& battle, bool isOver)> Watch;
    int turns = 0; // of the heroes
    std::set<std::string> played;

    const NoTeams noTeams;
    CombatStateFactory states{noTeams, Data().Dungeons, Data().Characters, Data().Abilities};
};

static int GetEnemyLevel(const std::string& dungeon) {
    return Data().Dungeons.Get(dungeon)->Waves->front().Enemies.front().NpcLevel;
}

TEST(GameData, EveryAbilityRunsInBattle) {
    std::set<std::string> abilities;
    for (const auto& ability : Data().Abilities.GetAll()) abilities.insert(ability->Name);

    BattleSimulator simulator;
    for (const auto& dungeon : Data().Dungeons.GetAll()) {
        NewPlayer everybody;
        for (const auto& character : Data().Characters.GetAll())
            if (character->HeroAttributes)
                everybody.Owns(character->AssetId, {.level = GetEnemyLevel(dungeon->Id), .stars = 2});
        const auto player = everybody.Create(Data(), 1);
        EXPECT_EQ(player.Teams.front().CombatantIds.size(), 4u); // new heroes join while there is room
        const auto& heroes = player.Combatants;
        for (std::size_t leader = 0; leader < heroes.size(); ++leader) {
            std::vector<std::shared_ptr<const Combatant>> team;
            for (std::size_t i = 0; i < 4; ++i)
                team.push_back(std::make_shared<PlayerCombatant>(heroes[(leader + i) % heroes.size()]));
            simulator.Fight(dungeon->Id, team, int(leader));
        }
    }
    EXPECT_EQ(simulator.played, abilities);
}

/// The game shows a dungeon's toughest enemy by this order, and tells the colour that beats it.
TEST(GameData, HardestWaveComesLastWithItsStrongestEnemyFirstOrABossSecond) {
    const auto getStrength = [](std::span<const Enemy> enemies) {
        FixedPoint health, attack;
        for (const auto& enemy : enemies) {
            const auto character = Data().Characters.Get(enemy.NpcId);
            const auto &stats = character->BaseStats, &growth = character->NpcAttributes->StatsGrowth;
            const FixedPoint levels = enemy.NpcLevel - 1;
            health += stats.Health + growth.Health * levels;
            attack += stats.Attack + growth.Attack * levels;
        }
        return double(health) * double(attack);
    };
    for (const auto& dungeon : Data().Dungeons.GetAll()) {
        const std::span last = dungeon->Waves->back().Enemies;
        for (const auto& wave : *dungeon->Waves)
            EXPECT_LE(getStrength(wave.Enemies), getStrength(last)) << dungeon->Id << ", wave " << wave.Index;
        const auto strongest =
            std::ranges::max_element(last, {}, [&](const auto& enemy) { return getStrength({&enemy, 1}); });
        const auto& attributes = Data().Characters.Get(strongest->NpcId)->NpcAttributes;
        const bool isBoss = attributes && attributes->Type >= NpcType::Miniboss;
        EXPECT_EQ(strongest - last.begin(), isBoss ? 1 : 0) << dungeon->Id;
    }
}

/// A new effect replaces an older one of its kind, so a weak card could take away what a strong one has given.
TEST(GameData, NoCardWeakensAFriendOrStrengthensAnEnemy) {
    static constexpr Stat stats[] = {Stat::Attack, Stat::Critical, Stat::Spirit, Stat::Speed, Stat::HealFactor};
    std::vector<std::string> names;
    for (const auto& character : Data().Characters.GetAll())
        if (character->HeroAttributes) names.push_back(character->AssetId);
    std::set<std::string> harmful;
    for (int seed = 0; seed < 100; ++seed) {
        std::ranges::shuffle(names, std::mt19937(unsigned(seed)));
        NewPlayer player;
        for (const auto& name : names) player.Owns(name, {.level = 20, .stars = 2});
        std::vector<std::shared_ptr<const Combatant>> team;
        for (const auto& hero : player.Create(Data(), 1).Combatants)
            if (std::ranges::count(names | std::views::take(4), Data().Characters.Get(hero.CharacterId)->AssetId))
                team.push_back(std::make_shared<PlayerCombatant>(hero));

        BattleSimulator simulator;
        std::map<const CombatantState*, std::array<FixedPoint, std::size(stats)>> before; // of the living
        simulator.Watch = [&](const CombatState& battle, bool isOver) {
            const auto& order = battle.CurrentTurnOrder;
            if (!order.CurrentCombatant->IsPlayer()) return;
            if (!isOver) before.clear();
            for (const auto* fighter : GetAllAlive(order.Combatants))
                for (std::size_t i = 0; i < std::size(stats); ++i) {
                    const auto value = fighter->CurrentStats.Get(stats[i]);
                    if (!isOver)
                        before[fighter][i] = value;
                    else if (before.contains(fighter) &&
                             (fighter->IsPlayer() ? value < before[fighter][i] : value > before[fighter][i]))
                        harmful.insert(order.CurrentCombatant->CurrentAbility->Ability->Name);
                }
        };
        simulator.Fight("pillow_12", team, seed);
    }
    EXPECT_THAT(harmful, testing::IsEmpty());
}

/// The gateway refuses a battle of more than a thousand actions. `balance longest` plays all teams.
TEST(GameData, BattlesEndWhateverIsPlayed) {
    const auto longest = GetLongestBattle(Data(), 1, 3);
    EXPECT_LE(longest.actions, 500) << longest.dungeonId;
}

TEST(GameData, DungeonsAreBalanced) {
    const struct {
        const char* dungeon;
        int stars;
        bool hasDrubb;
        int leastWon, mostWon; // of 100
    } cases[] = {{"meadow_01", 1, false, 100, 100}, {"meadow_02", 1, false, 95, 100}, {"meadow_03", 1, false, 95, 100},
                 {"meadow_04", 1, false, 95, 100},  {"meadow_05", 1, false, 80, 98},  {"meadow_12", 1, true, 60, 90},
                 {"harbour_12", 3, true, 85, 100},  {"toast_12", 4, true, 90, 100},   {"pillow_12", 5, true, 90, 100}};
    for (const auto& [dungeon, stars, hasDrubb, leastWon, mostWon] : cases) {
        const int level = GetEnemyLevel(dungeon);
        NewPlayer player;
        for (const auto* hero : {"Bram", "Fenna", "Mogga", "Drubb"})
            if (hasDrubb || hero != std::string("Drubb")) player.Owns(hero, {.level = level, .stars = stars});
        std::vector<std::shared_ptr<const Combatant>> team;
        for (const auto& hero : player.Create(Data(), 1).Combatants)
            team.push_back(std::make_shared<PlayerCombatant>(hero));

        constexpr int battles = 100;
        BattleSimulator simulator;
        int won = 0;
        for (int seed = 0; seed < battles; ++seed) won += simulator.Fight(dungeon, team, seed);
        const auto turns = double(simulator.turns) / battles;
        const bool isFirst = dungeon == std::string("meadow_01");
        EXPECT_THAT(won, testing::AllOf(testing::Ge(leastWon), testing::Le(mostWon))) << dungeon;
        EXPECT_THAT(turns, testing::AllOf(testing::Ge(6), testing::Le(isFirst ? 9 : 20))) << dungeon;
    }
}

} // namespace Korvane::Sandbox
