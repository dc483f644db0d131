#include "combat_engine/abilities/AbilitySteps.h"
#include "tests/combat_engine/TestBattle.h"

using namespace Korvane::Combat;

struct Case {
    const char* What;
    std::vector<const char*> Lines;
    const char* Expected;
};

static void Play(const std::vector<Case>& cases) {
    for (const auto& [what, lines, expected] : cases) {
        SCOPED_TRACE(what);
        TestBattle battle;
        for (const auto* line : lines) battle.Do(line);
        EXPECT_EQ(battle.FormatStats(expected), expected);
    }
}

TEST(Abilities, Damage) {
    Play({
        {"takes health, never more than there is",
         {"A: hit(SelectedEnemy, 30)", "A>Y: hit(SelectedEnemy, 130)"},
         "X.Health 70, Y.Health 0, Z.Health 100"},
        {"red beats green", {"A.Color = Red", "X.Color = Green", "A: hit(SelectedEnemy, 20)"}, "X.Health 60"},
        {"red is weak to blue", {"A.Color = Red", "X.Color = Blue", "A: hit(SelectedEnemy, 20)"}, "X.Health 90"},
        {"red and red", {"A.Color = Red", "X.Color = Red", "A: hit(SelectedEnemy, 20)"}, "X.Health 80"},
        {"an ability can have colours of its own",
         {"A.Color = Red", "X.Color = Blue", "A: Damage(SelectedEnemy, 20, Green, 0, 2, Yellow)"},
         "X.Health 60"},
        {"24 is below a critical of 25.9",
         {"A.Critical = 25.9", "roll 24", "A: hit(SelectedEnemy, 20)"},
         "X.Health 60"},
        {"25 is not critical", {"A.Critical = 25.9", "roll 25", "A: hit(SelectedEnemy, 20)"}, "X.Health 80"},
        {"critical hits can count more",
         {"A.Critical = 100", "A: Damage(SelectedEnemy, 20, Default, 0, 3)"},
         "X.Health 40"},
        {"a multiplier of 0 means double",
         {"A.Critical = 100", "A: Damage(SelectedEnemy, 20, Default, 0, 0)"},
         "X.Health 60"},
        {"a broken shield lets the rest through",
         {"X.Shield = 30", "A: hit(SelectedEnemy, 50)"},
         "X.Shield 0, X.Health 80"},
        {"a strong shield absorbs everything",
         {"X.Shield = 30", "A: hit(SelectedEnemy, 20)"},
         "X.Shield 10, X.Health 100"},
        {"the dead take no value from a list",
         {"X.Health = 0", "Y.Attack = 1", "Z.Attack = 2",
          "A: Damage(AllEnemies, CombatantStat(foes, Attack, Absolute), "
          "Default, 0)"},
         "X.Health 0, Y.Health 99, Z.Health 98"},
    });
}

TEST(Abilities, PlainAttackGrowsOnceNobodyElseIsLeft) {
    TestBattle battle;
    battle.Do("X: plainAttack", "X: plainAttack"); // 20 each
    battle.Do("Y.Health = 0", "Z.Health = 0", "X: plainAttack", "X: plainAttack");
    EXPECT_EQ(Round(battle['A'].Health()), 100 - 20 - 20 - 20 - 24);
}

TEST(Abilities, DamageOverTime) {
    const auto* const poison = "A: DamageOverTime(SelectedEnemy, 10, Default, 0, 2, Poison)";
    Play({
        {"hurts at the start of the fighter's turns", {poison}, "X.Health 100"},
        {"as often as it lasts", {poison, "start X"}, "X.Health 90"},
        {"and no longer", {poison, "turn X", "turn X", "turn X"}, "X.Health 80"},
        {"refreshes instead of stacking",
         {poison, "turn X", "A: DamageOverTime(SelectedEnemy, 15, Default, 0, 2, Poison)", "turn X", "turn X",
          "turn X"},
         "X.Health 60"},
        {"keeps the critical chance of its first moment",
         {"A.Critical = 50", poison, "A.Critical = 0", "roll 49 50", "turn X", "turn X"},
         "X.Health 70"},
        {"ends with the fighter", {poison, "X.Health = 0", "start X", "X.Health = 50", "start X"}, "X.Health 50"},
        {"is absorbed by shields", {"X.Shield = 5", poison, "turn X"}, "X.Shield 0, X.Health 95"},
    });
}

TEST(Abilities, Healing) {
    Play({
        {"stops at the initial health",
         {"A.Health = 50", "B.Health = 90", "A: Heal(AllAllies, 30)"},
         "A.Health 80, B.Health 100"},
        {"counts by the heal factor", {"A.Health = 10", "A.HealFactor = 0.5", "A: Heal(Self, 30)"}, "A.Health 25"},
        {"can be critical", {"A.Health = 10", "A.Critical = 100", "A: Heal(Self, 20, 3)"}, "A.Health 70"},
        {"does not raise the dead", {"B.Health = 0", "A: Heal(AllAllies, 30)"}, "B.Health 0"},
        {"over time",
         {"A.Health = 10", "A: HealOverTime(Self, 20, 2, Soup)", "turn A", "turn A", "turn A"},
         "A.Health 50"},
    });
}

TEST(Abilities, DamageModifiers) {
    const auto* const evade = "X: Evade(Self, Evade, 1, Buff, 50)";
    const auto* const absorb = "X: Absorb(Self, Absorb, 1, Buff, 50)";
    const auto* const steal = "A: LifeSteal(Self, Steal, 2, Buff, 50)";
    Play({
        {"evade halves an attack", {evade, "A: hit(SelectedEnemy, 40)"}, "X.Health 80"},
        {"not a spell", {evade, "A Spell: hit(SelectedEnemy, 40)"}, "X.Health 60"},
        {"all of it without a percentage", {"X: Evade(Self, Evade, 1)", "A: hit(SelectedEnemy, 40)"}, "X.Health 100"},
        {"none where the percentage is connected to a node without a result",
         {"X: Evade(Self, Evade, 1, Buff, hit(Self, 0))", "A: hit(SelectedEnemy, 40)"},
         "X.Health 60"},
        {"absorb halves a spell", {absorb, "A Spell: hit(SelectedEnemy, 40)"}, "X.Health 80"},
        {"not an attack", {absorb, "A: hit(SelectedEnemy, 40)"}, "X.Health 60"},
        {"stops to work at the start of its last turn", {evade, "start X", "A: hit(SelectedEnemy, 40)"}, "X.Health 60"},
        {"amplify counts all buffs",
         {"A: Amplify(Self, Amplify, 2, Buff, 25)", "A: Evade(Self, Evade, 2)", "A: Absorb(Self, Absorb, 2)",
          "A: MuteAbilities(Self, Silence, 2, false, false, false)", "A: hit(SelectedEnemy, 40)"},
         "X.Health 30"},
        {"shieldforce adds a share of the shield",
         {"A.Shield = 40", "A: Shieldforce(Self, Force, 2, Buff, 50)", "A: hit(SelectedEnemy, 40)"},
         "X.Health 40"},
        {"the attacker's come first",
         {"A.Shield = 40", "A: Shieldforce(Self, Force, 2, Buff, 50)", evade, "A: hit(SelectedEnemy, 40)"},
         "X.Health 70"},
        {"in the order in which they came to the fighter",
         {"A.Shield = 40", "A: Shieldforce(Self, Force, 2, Debuff, 50)", "A: Amplify(Self, Amplify, 2, Buff, 50)",
          "A: hit(SelectedEnemy, 20)"},
         "X.Health 40"},
        {"life steal takes a share of what got through",
         {steal, "A.Health = 10", "X.Shield = 10", "A: hit(SelectedEnemy, 50)"},
         "A.Health 30, X.Health 60"},
        {"of the full hit, even a deadly one", {steal, "A.Health = 10", "A: hit(SelectedEnemy, 140)"}, "A.Health 80"},
        {"of nothing behind a shield",
         {steal, "A.Health = 10", "X.Shield = 90", "A: hit(SelectedEnemy, 50)"},
         "A.Health 10"},
    });
}

TEST(Abilities, Stats) {
    const auto* const faster = "A: ModifySpeedOverTime(SelectedEnemy, 20, 2, SpeedUp, Buff)";
    Play({
        {"change permanently", {"A: ModifyStat(SelectedEnemy, 5, Attack, Relative, false)"}, "X.Attack 25"},
        {"stop at 0", {"A: ModifyStat(SelectedEnemy, -50, Attack, Relative, false)"}, "X.Attack 0"},
        {"are set", {"A: ModifyStat(SelectedEnemy, 5, Attack, Absolute, false)"}, "X.Attack 5"},
        {"of the dead only when asked for",
         {"X.Health = 0", "A: ModifyStat(SelectedEnemy, 5, Attack, Absolute, false)",
          "A: ModifyStat(SelectedEnemy, 5, Health, Absolute, true)"},
         "X.Attack 20, X.Health 5"},
        {"change for two turns", {faster, "turn X", "start X"}, "X.Speed 70"},
        {"and back at the end of the second", {faster, "turn X", "turn X", "turn X"}, "X.Speed 50"},
        {"change to the new amount",
         {faster, "A: ModifySpeedOverTime(SelectedEnemy, 30, 2, SpeedUp, Buff)"},
         "X.Speed 80"},
        {"give back only what the bounds let them take",
         {"A: ModifySpeedOverTime(SelectedEnemy, -80, 1, SpeedDown, Debuff)", "X.Speed = 10", "turn X"},
         "X.Speed 60"},
        {"keep a change that was removed early",
         {faster, "A: RemoveActiveEffects(SelectedEnemy)", "turn X", "turn X", "turn X"},
         "X.Speed 70"},
        {"until it is made again and runs out",
         {faster, "A: RemoveActiveEffects(SelectedEnemy)", "A: ModifySpeedOverTime(SelectedEnemy, 5, 1, SpeedUp, Buff)",
          "turn X"},
         "X.Speed 50"},
        {"each have an effect of their own",
         {"A: ModifyAttackOverTime(Self, 1, 1, Up, Buff); ModifyCriticalOverTime(Self, 2, 1, Up, Buff); "
          "ModifyHealFactorOverTime(Self, 3, 1, Up, Buff); ModifySpiritOverTime(Self, 4, 1, Up, Buff)"},
         "A.Attack 21, A.Critical 2, A.HealFactor 4, A.Spirit 14"},
    });
}

TEST(Abilities, ExhaustionEffects) {
    const auto* const stun = "A: stun(SelectedEnemy)";
    const auto* const sleep = "A: ModifyExhaustionOverTime(SelectedEnemy, Sleeping, 2, Sleep, Debuff)";
    Play({
        {"stunned", {stun, "start X"}, "X.Exhaustion 3"},
        {"until the end of the turn", {stun, "turn X"}, "X.Exhaustion 0"},
        {"a hit wakes", {sleep, "A: hit(SelectedEnemy, 1)"}, "X.Exhaustion 0"},
        {"also one that a shield stops", {sleep, "X.Shield = 9", "A: hit(SelectedEnemy, 1)"}, "X.Exhaustion 2"},
        {"a heal does not", {sleep, "Y: Heal(AllAllies, 1)"}, "X.Exhaustion 2"},
        {"a hit does not help the stunned", {stun, "A: hit(SelectedEnemy, 1)"}, "X.Exhaustion 3"},
        {"a cursed life steal costs the sleeping attacker health, not sleep",
         {"A: LifeSteal(Self, Curse, 9, Debuff, -50)", "A: DamageOverTime(SelectedEnemy, 10, Default, 0, 2, Poison)",
          "X: ModifyExhaustionOverTime(SelectedEnemy, Sleeping, 2, Sleep, Debuff)", "start X"},
         "A.Health 95, A.Exhaustion 2, X.Health 90"},
        {"an immune target is not stunned",
         {"X: ModifyExhaustionOverTime(Self, ImmuneToExhaustion, 2, Awake, Buff)", stun},
         "X.Exhaustion 1"},
    });
}

TEST(Abilities, TargetConstraints) {
    const auto* const stealth =
        "A Defensive: ModifyTargetConstraintOverTime(Self, MustNotBeTargeted, 1, Stealth, Buff)";
    Play({
        {"taunting", {"A: taunt"}, "A.TargetConstraint 1"},
        {"in stealth", {stealth}, "A.TargetConstraint -1"},
        {"until an attack", {stealth, "A: hit(SelectedEnemy, 1)"}, "A.TargetConstraint 0"},
        {"but not a heal", {stealth, "A Heal: Heal(Self, 1)"}, "A.TargetConstraint -1"},
        {"until the end of the turn", {stealth, "turn A"}, "A.TargetConstraint 0"},
    });
}

TEST(Abilities, RaiseEventsInOrder) {
    const auto boss = std::make_shared<Character>();
    boss->NpcAttributes = NpcAttributes{NpcType::RaidBoss};
    const struct {
        const char *Before, *Line;
        std::vector<std::string> Events;
    } cases[] = {
        {"A: LifeSteal(Self, Steal, 2, Buff, 50)",
         "A>Y: hit(SelectedEnemy, 30)",
         {"Y.Shield -30", "A.Health 10", "Y.Health -20"}},
        {"A Defensive: ModifyTargetConstraintOverTime(Self, MustNotBeTargeted, 9, Stealth, Buff)",
         "A>Y: hit(SelectedEnemy, 10)",
         {"Y.Shield -10", "Y.Health 0", "A.TargetConstraint 1", "A -Stealth"}},
        {"A>Y: Evade(SelectedEnemy, Evade, 1)", "turn Y", {"Y -Evade"}},
        {"A>Y: Evade(SelectedEnemy, Evade, 1)", "A>Y: Evade(SelectedEnemy, Evade, 1)", {"Y +Evade"}},
        {"X.Shield = 0", "A>X: stun(SelectedEnemy)", {"X.Exhaustion 1"}}, // immune: an attempt, but no effect
    };
    for (const auto& [before, line, events] : cases) {
        TestBattle battle;
        battle['X'].Character = boss;
        battle.Do("Y.Shield = 10", before);
        battle.Events.clear();
        battle.Do(line);
        EXPECT_EQ(battle.Events, events) << line;
    }
}

TEST(Abilities, TriggeredAbilitiesRunAfterTheAction) {
    const auto* const counter = "X: Counterattack(Self, Counter, 1, Buff)";
    Play({
        {"a counterattack hits the attacker", {counter, "B: hit(SelectedEnemy, 1)"}, "A.Health 100, B.Health 90"},
        {"once, however often it was hit", {counter, "A: hit(SelectedEnemy, 1); hit(SelectedEnemy, 1)"}, "A.Health 90"},
        {"each action until it runs out",
         {counter, "A: hit(SelectedEnemy, 1)", "A: hit(SelectedEnemy, 1)", "turn X", "A: hit(SelectedEnemy, 1)"},
         "A.Health 80"},
        {"not from the dead", {counter, "A: hit(SelectedEnemy, 200)"}, "A.Health 100"},
        {"not against poison",
         {counter, "A: DamageOverTime(SelectedEnemy, 10, Default, 0, 2, Poison)", "start X", "B Heal: Heal(Self, 1)"},
         "X.Health 90, A.Health 100"},
        {"a triggered ability takes the action's target", {"A>Y: TriggerAbility(AllAllies, Song)"}, "Y.Health 70"},
    });
}

TEST(Abilities, MuteDisablesAbilitiesWhileItLasts) {
    TestBattle battle;
    const auto muted = [&] {
        std::string text;
        for (const auto& ability : battle['X'].ActiveAbilities) text += ability.IsMuted ? "-" : "+";
        return text;
    };
    battle.Do("A: MuteAbilities(SelectedEnemy, Silence, 2, true, false, true)");
    EXPECT_EQ(muted(), "+-+-");
    battle.Do("turn X");
    EXPECT_EQ(muted(), "+-+-");
    battle.Do("turn X");
    EXPECT_EQ(muted(), "++++");
    battle['X'].ActiveAbilities.pop_back();
    battle.Do("A: MuteAbilities(SelectedEnemy, Silence, 2, true, true, true)");
    EXPECT_EQ(muted(), "+--");
    battle.Do("A: RemoveActiveEffects(SelectedEnemy, Debuff, MuteAbilities)");
    EXPECT_EQ(muted(), "+++");
}

TEST(Abilities, RemoveMatchingStatusEffects) {
    const auto* const effects = "X: Evade(Self, 1, 9, Buff, 0); LifeSteal(Self, 2, 9, Debuff, 0); "
                                "Absorb(Self, 3, 9, Debuff, 0); Amplify(Self, 4, 1, Debuff, 0)";
    const auto remaining = [&](const std::string& line) {
        TestBattle battle;
        battle.Do(effects);
        battle.Do("start X"); // the last one has run out now
        battle.Do("roll 1 0");
        battle.Do(line);
        std::string text;
        for (const auto& effect : battle['X'].StatusEffects)
            if (effect->IsActive()) text += effect->AssetsId;
        return text;
    };
    const std::pair<const char*, const char*> cases[] = {
        {"A: RemoveActiveEffects(SelectedEnemy)", ""},
        {"A: RemoveActiveEffects(SelectedEnemy, Buff)", "23"},
        {"A: RemoveActiveEffects(SelectedEnemy, Debuff, _, 1)", "13"},
        {"A: RemoveActiveEffects(SelectedEnemy, Any, Absorb)", "12"},
        {"A: RemoveActiveEffects(SelectedEnemy, Any, _, 2, Random)", "3"},
        {"A: RemoveActiveEffects(SelectedEnemy, Any, _, 0, Random)", "123"},
        {"A: if Condition(CountStatusEffects(SelectedEnemy, Debuff), 2, Equal, All): "
         "RemoveActiveEffects(SelectedEnemy)",
         ""},
    };
    for (const auto& [line, rest] : cases) EXPECT_EQ(remaining(line), rest) << line;
}

TEST(Abilities, Calculate) {
    // Attack is 2, 3, 4 from X to Z and each case gives them their Spirit.
    const auto spirit = [](const std::string& values) {
        TestBattle battle;
        battle.Do("X.Attack = 2", "Y.Attack = 3", "Z.Attack = 4", "roll 3 3");
        battle.Do("A 4: v = CombatantStat(AllEnemies, Attack, Absolute); ModifyStat(AllEnemies, " + values +
                  ", Spirit, Absolute, false)");
        return battle.FormatStats("X.Spirit, Y.Spirit, Z.Spirit");
    };
    const std::pair<const char*, const char*> cases[] = {
        {"v × 10", "X.Spirit 20, Y.Spirit 30, Z.Spirit 40"},
        {"v + v ÷ 2", "X.Spirit 3, Y.Spirit 4.5, Z.Spirit 6"},
        {"ArithmeticOperation(10, v, Subtract)", "X.Spirit 8, Y.Spirit 7, Z.Spirit 6"},
        {"@p", "X.Spirit 30, Y.Spirit 30, Z.Spirit 30"},
        {"CountTargets(AllEnemies)", "X.Spirit 3, Y.Spirit 3, Z.Spirit 3"},
        {"RandomValue(v, 4)", "X.Spirit 3, Y.Spirit 3, Z.Spirit 4"},
        {"Measures(v, Sum)", "X.Spirit 9, Y.Spirit 9, Z.Spirit 9"},
        {"Measures(v, Average) + Measures(v, Median) × 10 + Measures(v, Mode) × 100",
         "X.Spirit 233, Y.Spirit 233, Z.Spirit 233"},
        {"Measures(v, Highest) + Measures(v, Lowest) × 10 + Measures(v, Span) × 100",
         "X.Spirit 224, Y.Spirit 224, Z.Spirit 224"},
        {"CombatantStat(AllEnemies, Attack, Percentage)", "X.Spirit 0.1, Y.Spirit 0.15, Z.Spirit 0.2"},
        {"CombatantStat(AllEnemies, Attack, Initial)", "X.Spirit 20, Y.Spirit 20, Z.Spirit 20"},
    };
    for (const auto& [values, expected] : cases) EXPECT_EQ(spirit(values), expected) << values;
}

TEST(Abilities, BranchOnConditions) {
    // Attack is 2, 3, 4 from X to Z.
    const std::pair<const char*, bool> cases[] = {
        {"v, 3, Equal, Any", true},       {"v, 3, Equal, All", false},          {"v, 5, NotEqual, All", true},
        {"v, 3, GreaterThan, Any", true}, {"v, 4, GreaterThan, Any", false},    {"v, 2, GreaterThanOrEqual, All", true},
        {"v, 2, LessThan, Any", false},   {"v, 4, LessThanOrEqual, All", true}, {"v, 3, LessThanOrEqual, All", false},
    };
    for (const auto& [condition, holds] : cases) {
        TestBattle battle;
        battle.Do("X.Attack = 2", "Y.Attack = 3", "Z.Attack = 4");
        battle.Do("A: v = CombatantStat(AllEnemies, Attack, Absolute); if Condition(" + std::string(condition) +
                  "): hit(SelectedEnemy, 1), hit(SelectedEnemy, 2); hit(SelectedEnemy, 4)");
        EXPECT_EQ(battle.FormatStats("X.Health"), holds ? "X.Health 93" : "X.Health 96") << condition;
    }
}

TEST(Abilities, ChooseTargets) {
    const std::pair<const char*, const char*> cases[] = {
        {"All", "ABCXYZ"},
        {"AllAllies", "ABC"},
        {"AllEnemies", "XYZ"},
        {"Self", "A"},
        {"SelectedEnemy", "X"},
        {"SelectedAlly", "A"},
        {"Targets(RandomAliveEnemy)", "Z"},
        {"RandomDeadAlly", "B"},
        {"RandomAliveAlly", "C"},
        {"TargetExtreme(All, Health, LowestValue, 9)", "BY"},
        {"TargetExtreme(All, Health, LowestPercentage)", "B"},
        {"TargetExtreme(TargetsFilter(All, Alive), Health, HighestPercentage, 2)", "CX"},
        {"TargetExtreme(TargetsFilter(All, Alive), Health, HighestValue, 9)", "CXZ"},
        {"CombineTargets(AllAllies, Self, Or)", "ABC"},
        {"CombineTargets(AllAllies, Self, And)", "A"},
        {"CombineTargets(AllAllies, CombineTargets(Self, AllEnemies, Or), Not)", "BCXYZ"},
        {"RandomTargets(AllEnemies, 2, Unique)", "YZ"},
        {"RandomTargets(AllEnemies, 2, AllowDuplicates)", "Z"},
        {"RandomTargets(AllEnemies, 9, Unique)", "XYZ"},
        {"TargetsFilter(All, Alive, true)", "BY"},
        {"TargetsFilter(All, Enemy, false, _, TargetsFilter(All, Alive, false, _, _, Booleans))", "XZ"},
    };
    for (const auto& [targets, chosen] : cases) {
        TestBattle battle;
        battle.Do("A.Health = 50", "B.Health = 0", "Y.Health = 0");
        EXPECT_EQ(battle.Choose(targets), chosen) << targets;
    }
}

TEST(Abilities, FilterTargetsByState) {
    const auto is = [](CharacterRace race, std::optional<HeroAttributes> hero, std::optional<NpcAttributes> npc) {
        auto character = std::make_shared<Character>();
        character->Race = race;
        character->HeroAttributes = hero;
        character->NpcAttributes = npc;
        return character;
    };
    const std::pair<const char*, const char*> cases[] = {
        {"Any", "ABCXYZ"},        {"Alive", "ABCXY"},       {"Dead", "Z"},
        {"Ally", "ABC"},          {"Enemy", "XYZ"},         {"Self", "A"},
        {"Npc", "XYZ"},           {"Player", "ABC"},        {"Stealthed", "A"},
        {"Taunted", "B"},         {"Exhausted", "XY"},      {"Sleeping", "X"},
        {"Stunned", "Y"},         {"RaceElf", "AX"},        {"RaceHuman", "BY"},
        {"RaceOrc", "CZ"},        {"ColorBlue", "A"},       {"ColorGreen", "B"},
        {"ColorRed", "C"},        {"ColorPurple", "XY"},    {"ColorYellow", "Z"},
        {"HeroRoleDamage", "A"},  {"HeroRoleSupport", "B"}, {"HeroRoleTank", "C"},
        {"HeroRarityGreat", "A"}, {"HeroRarityRare", "B"},  {"HeroRarityLegendary", "C"},
        {"HeroRarityEpic", ""},   {"NpcTypeMiniboss", "X"}, {"NpcTypeMinion", "Y"},
        {"NpcTypeNormal", "Z"},   {"NpcTypeRaidBoss", ""},
    };
    for (const auto& [state, expected] : cases) {
        TestBattle battle;
        battle['A'].Character = is(CharacterRace::Elf, HeroAttributes{HeroRarity::Great, HeroRole::Damage}, {});
        battle['B'].Character = is(CharacterRace::Human, HeroAttributes{HeroRarity::Rare, HeroRole::Support}, {});
        battle['C'].Character = is(CharacterRace::Orc, HeroAttributes{HeroRarity::Legendary, HeroRole::Tank}, {});
        battle['X'].Character = is(CharacterRace::Elf, {}, NpcAttributes{NpcType::Miniboss});
        battle['Y'].Character = is(CharacterRace::Human, {}, NpcAttributes{NpcType::Minion});
        battle['Z'].Character = is(CharacterRace::Orc, {}, NpcAttributes{NpcType::Normal});
        battle.Do("A.Color = Blue", "B.Color = Green", "C.Color = Red", "Z.Color = Yellow", "Z.Health = 0",
                  "A.TargetConstraint = -1", "B.TargetConstraint = 1", "X.Exhaustion = 2", "Y.Exhaustion = 3");
        EXPECT_EQ(battle.Choose("TargetsFilter(All, " + std::string(state) + ")"), expected) << state;
    }
}

TEST(Abilities, FilterTargetsByAllTheirTags) {
    const auto tagged = [](std::vector<std::string> tags) {
        auto character = std::make_shared<Character>();
        character->Tags = std::move(tags);
        return character;
    };
    const std::pair<const char*, const char*> cases[] = {
        {"undead", "AB"}, {"BOSS , Undead", "A"}, {"undead,", ""}, {"", "ABCXYZ"}};
    for (const auto& [tags, hit] : cases) {
        TestBattle battle;
        battle['A'].Character = tagged({"Undead", "Boss"});
        battle['B'].Character = tagged({"undead"});
        const auto ability = std::make_shared<Ability>();
        ability->Nodes = ReadAbilitySteps("hit(TargetsFilter(All, Any, false, tags), 10)");
        for (auto& node : ability->Nodes)
            if (node.AssignedValue && node.AssignedValue->Value == "tags") node.AssignedValue = AbilityNodeData(tags);
        battle.Use(battle['A'], 'X', ability);
        std::string who;
        for (const char name : std::string_view("ABCXYZ"))
            if (battle[name].Health() == 90) who += name;
        EXPECT_EQ(who, hit) << tags;
    }
}
