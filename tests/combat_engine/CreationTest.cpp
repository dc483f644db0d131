#include "common/json/Json.h"
#include "tests/combat_engine/Battle.h"

using namespace Korvane::Combat;

TEST(Creation, BuildsCombatantsFromGameData) {
    SimpleGameData data;
    for (const auto* ability : {"Hit", "Rest", "Great"}) data.Define(ability, "Heal(Self, 1)", {.InitialCooldown = 2});
    data.Hero("A", {"Hit", "Rest", "Great"});
    data.AddCharacter({.Name = "Boss",
                       .BaseStats = {.Health = 100, .Shield = 50},
                       .BaseColor = CharacterColor::Green,
                       .NpcAttributes = NpcAttributes{NpcType::Normal, {.Health = 10}}},
                      {"Hit"});
    data.Team[0]->AbilityLevels = {{AsGuid("Great"), 3}, {AsGuid("Hit"), 0}};

    const auto enemy = [](const char* name, std::optional<CharacterColor> color, int level) {
        return Enemy{.NpcId = AsGuid(name), .NpcLevel = level, .Color = color, .IsMultiplayer = level > 1};
    };
    const auto dungeon = std::make_shared<Dungeon>();
    dungeon->Id = "cave";
    dungeon->MultiplayerScope = MultiplayerScope::Global;
    dungeon->Waves = {
        {{AsGuid("second")}, 2, "", {enemy("Boss", {}, 1)}},
        {{AsGuid("first")},
         0,
         "",
         {enemy("Boss", CharacterColor::Red, 1), enemy("Nobody", {}, 1), enemy("Boss", CharacterColor::None, 5)}}};
    data.Dungeons.Add(dungeon);

    const auto state = data.CreateBattle("cave", 7);
    EXPECT_EQ(state->Dungeon.AllWaves[0].Wave->Id, AsGuid("first"));
    const auto& npcs = state->Dungeon.AllWaves[0].Npcs.Combatants;
    ASSERT_EQ(npcs.size(), 2u);
    EXPECT_EQ(npcs[1].Combatant->Id, AsGuid(AsGuid("first").ToString() + ":1"));
    EXPECT_TRUE(npcs[0].IsColor(CharacterColor::Red));
    EXPECT_TRUE(npcs[1].IsColor(CharacterColor::Green));
    EXPECT_EQ(npcs[0].Health(), 100);
    EXPECT_EQ(npcs[1].Health(), 140);
    EXPECT_EQ(npcs[1].CurrentStats.Get(Stat::Shield), 0);
    EXPECT_EQ(npcs[1].CurrentStats.Get(Stat::HealFactor), 1);

    const auto& hero = state->Players.Combatants[0];
    ASSERT_EQ(hero.ActiveAbilities.size(), 2u); // the locked one is left out
    EXPECT_EQ(hero.ActiveAbilities[0].Level, 1);
    EXPECT_EQ(hero.ActiveAbilities[1].Level, 3);
    EXPECT_EQ(hero.ActiveAbilities[1].CurrentCooldown, 2);

    const auto shared = data.States.GetMultiplayerNpcs("cave");
    ASSERT_EQ(shared.size(), 1u);
    EXPECT_EQ(shared[0], npcs[1].Combatant);
    EXPECT_EQ(state->Random->Next(0, 1000), data.CreateBattle("cave", 7)->Random->Next(0, 1000));
}

TEST(Creation, LookUpsRefuseTwoMatches) {
    struct Poison : StatusEffectState {};
    struct StrongPoison : Poison {};
    SimpleGameData data;
    data.Define("Rest", "Heal(Self, 1)");
    data.Hero("A", {"Rest", "Rest"});
    data.AddDungeon("cave", {});
    const auto state = data.CreateBattle("cave");
    auto& hero = state->Players.Combatants[0];
    EXPECT_THROW(hero.GetAbility(AsGuid("Rest")), InvalidOperationException);

    hero.GetOrCreateStatusEffect<StrongPoison>();
    EXPECT_FALSE(hero.GetStatusEffect<Poison>());
    auto& poison = hero.GetOrCreateStatusEffect<Poison>();
    EXPECT_EQ(hero.GetStatusEffect<Poison>(), &poison);
    EXPECT_EQ(hero.GetStatusEffects<Poison>().size(), 2u);
    hero.StatusEffects.push_back(std::make_unique<Poison>());
    EXPECT_THROW(hero.GetStatusEffect<Poison>(), InvalidOperationException);
}

TEST(Creation, ErrorNamesTheMissingParameter) {
    SimpleGameData data;
    data.Hero("A", {"Hit"});
    data.AddDungeon("cave", {});
    const auto missing = [&](const CombatContext& context) {
        try {
            data.States.Create(context);
        } catch (const ArgumentException& error) {
            return error.ParamName;
        }
        return std::string("nothing");
    };
    EXPECT_EQ(missing({}), "DungeonId");
    EXPECT_EQ(missing({{.DungeonId = "cave"}}), "PlayerTeamId");
    EXPECT_EQ(missing({{.DungeonId = "hell"}, AsGuid(1)}), "dungeon");
    EXPECT_EQ(missing({{.DungeonId = "cave"}, AsGuid(1)}), "nothing");
    data.Team[0]->CharacterId = AsGuid("Nobody");
    EXPECT_THROW(data.CreateBattle("cave"), ItemNotFoundException);
}

TEST(Creation, ContextRoundTripsThroughJson) {
    const CombatContext context{{.DungeonId = "d1"}, AsGuid(1), 5, "signed", "Global"};
    const std::string json = R"({"DungeonId":"d1","PlayerTeamId":"00000001-0000-0000-0000-000000000000","Seed":5,)"
                             R"("Signature":"signed","MultiplayerScope":"Global"})";
    EXPECT_EQ(ToJson(context), json);
    EXPECT_EQ(ToJson(FromJson<CombatContext>(json)), json);
}

TEST(Creation, LeaderboardIdNamesScopeAndDungeon) {
    const CombatContext context{{.DungeonId = "d1"}, AsGuid(1), 5, "signed", "Global"};
    EXPECT_EQ(GetLeaderboardId(context), "multiplayerLeaderboard:Global:d1");
}

TEST(Creation, RecordingRoundTripsThroughJson) {
    const Hybrid::CombatRecording recording{
        {{.CardId = AsGuid(2), .SelectedCombatantIds = {{AsGuid(3)}}}, {.CardId = AsGuid(2), .Position = 0}, {}},
        "signed"};
    const std::string actions = R"({"Actions":[{"CardId":"00000002-0000-0000-0000-000000000000",)"
                                R"("SelectedCombatantIds":["00000003-0000-0000-0000-000000000000"]},)"
                                R"({"CardId":"00000002-0000-0000-0000-000000000000","Position":0},)"
                                R"({"CardId":"00000000-0000-0000-0000-000000000000"}],"Signature":"signed"})";
    EXPECT_EQ(ToJson(recording), actions);
    EXPECT_EQ(ToJson(FromJson<Hybrid::CombatRecording>(actions)), actions);
}

TEST(Creation, SharedCombatantKeepsTheStateAlive) {
    std::shared_ptr<CombatantState> fighter;
    {
        SimpleGameData data;
        data.Hero("A", {"Hit"});
        data.Enemy("X", {"Hit"});
        data.AddDungeon("cave", {{"X"}});
        Battle<Classic::CombatManager> battle(data, "cave");
        battle.Engine.EnsureTurnInProcess();
        fighter = battle.State->Share(battle["X"]);
    }
    StatusEffectState cause;
    cause.Target = fighter.get();
    EXPECT_EQ(fighter->CurrentStats.ModifyStat(cause, Stat::Health, -10), 90);
}
