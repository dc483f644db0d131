/*
 * Fills a GameData with a fixed cast for tests: first abilities written as step strings, then
 * heroes and enemies that pick them by name. Three local lambdas turn short table rows into
 * AddAbility and AddCharacter calls and fill in the fields that the rows leave out. Ability names
 * are plain strings in the character rows, so renaming an ability means changing the rows that
 * list it. Where steps contain @p, the row supplies its values.
 */
#pragma once
#include "tests/combat_engine/GameData.h"

namespace Korvane::Combat {

/// Heroes and enemies whose abilities together use every node kind.
struct SampleAbilities : GameData {
    // Same names and order as the hero rows in the constructor. Nothing ties the two together, so
    // a new hero goes in both places; likewise for Enemies.
    static constexpr const char* Heroes[] = {"Cook",  "Archer",  "Gardener", "Smith",
                                             "Piper", "Knitter", "Thief",    "Monk"};
    static constexpr const char* Enemies[] = {"Moth", "Frog", "Clock", "Seal", "Ox", "Baron"};

    SampleAbilities() {
        using enum AbilityBehaviour;
        using enum AbilityType;
        using enum AbilitySubType;
        // ShouldBreakStealth follows from the sub-type, not from the steps: Strike is an Attack
        // and gets true, while Itch also hits but is a Spell and gets false. Stat stays qualified
        // in the rows because its Attack would clash with the sub-type of that name.
        const auto add = [this](const char* name, AbilityType type, AbilitySubType subType, AbilityBehaviour behaviour,
                                Stat stat, const char* steps, const std::vector<const char*>& values = {},
                                int cooldown = 0) {
            AddAbility({.Name = name,
                        .Cooldown = cooldown,
                        .ShouldBreakStealth = subType == Attack,
                        .Behaviour = behaviour,
                        .Type = type,
                        .SubType = subType,
                        .MainAffectedStat = stat,
                        .MainAffectedColor = CharacterColor::Red},
                       steps, values);
        };
        add("Strike", Active, Attack, Debuff, Stat::Health, "hit(SelectedEnemy, atk × @p)", {"1", "1.9", "3"});
        add("Sweep", Active, Attack, Debuff, Stat::Health, "hit(foes, atk × @p)", {"0.5", "0.95", "1.5"}, 1);
        // Here @p is the number of draws, not a factor. At 5 draws the amounts add up to 5 × 0.6 =
        // 3 times Attack; AllowDuplicates permits that many draws even with fewer foes.
        add("Gravel", Active, Attack, Debuff, Stat::Health,
            "t = RandomTargets(foes, @p, AllowDuplicates); hit(t, atk × 0.6)", {"2", "3", "5"});
        add("Itch", Active, Spell, Debuff, Stat::Health,
            "hit(SelectedEnemy, atk × 0.4); DamageOverTime(SelectedEnemy, atk × @p, Default, 0, 3, Itch)",
            {"0.3", "0.55", "0.9"});
        // LowestPercentage compares shares, not points: a friend with 400 of 900 Health (44%) is
        // chosen before one with 300 of 590 (51%).
        add("Soup", Active, Heal, Buff, Stat::Health,
            "t = TargetExtreme(friends, Health, LowestPercentage, 1); Heal(t, spi × @p)", {"1.5", "2.8", "4.5"});
        add("Broth", Active, Heal, Buff, Stat::Health, "HealOverTime(friends, spi × @p, 3, Soup)",
            {"0.3", "0.55", "0.9"});
        add("Guard", Active, Defensive, Buff, Stat::Shield, "taunt; shield(Self, hp(Self) × @p)",
            {"0.1", "0.19", "0.3"}, 2);
        add("Pep", Active, Defensive, Buff, Stat::Attack,
            "t = friends; ModifyAttackOverTime(t, atk0(t) × @p, 2, AttackUp, Buff)", {"0.2", "0.35", "0.55"});
        // The roll must be below @p: with 35, a roll of 34 stuns and one of 35 does not. The hit
        // does not depend on the roll.
        add("Bell", Active, Attack, Debuff, Stat::Health,
            "hit(SelectedEnemy, atk × 0.6); if Condition(RandomValue(0, 100), @p, LessThan, All): stun(SelectedEnemy)",
            {"35", "60", "90"});
        // The two literals join into one string, so the semicolon that ends the first is what
        // separates the steps.
        add("Hide", Active, Defensive, Buff, Stat::Critical,
            "ModifyTargetConstraintOverTime(Self, MustNotBeTargeted, 1, Stealth, Buff);"
            "ModifyCriticalOverTime(Self, @p, 2, CriticalUp, Buff)",
            {"25", "45", "70"});
        add("Thorns", Active, Defensive, Buff, Stat::Shield, "Counterattack(Self, Counterattack, 1, Buff)");
        add("Cleaning", Active, Heal, Buff, Stat::Health,
            "RemoveActiveEffects(AllAllies, Debuff, DamageOverTime, 1, Random); Heal(friends, spi)");
        add("Duck", Active, Defensive, Buff, Stat::Speed,
            "Evade(AllAllies, Evade, 1, Buff, @p); ModifySpeedOverTime(Self, 20, 3, SpeedUp, Buff)",
            {"30", "50", "75"});
        // LifeSteal comes before the hit so that it is already in place when the damage is dealt.
        add("Taste", Active, Attack, Debuff, Stat::Health,
            "LifeSteal(Self, LifeSteal, 2, Buff, 40); hit(SelectedEnemy, atk)");
        // The amount uses hp(Self), so friends get a shield sized by the user: 900 × 0.12 = 108,
        // whatever their own Health.
        add("Armour", Special, Defensive, Buff, Stat::Shield,
            "t = friends; shield(t, hp(Self) × 0.12); Shieldforce(t, Shieldforce, 2, Buff, 30)");
        // For an Attack of 100 and a target with two debuffs: 120 + 2 × 30 = 180.
        add("Needles", Special, Attack, Debuff, Stat::Health,
            "t = foes; hit(t, atk × 1.2 + CountStatusEffects(t, Debuff) × (atk × 0.3))");
        // The count guards the random pick against an empty d. The comma keeps ModifyStat inside
        // the if, while the semicolon ends it, so the closing Heal also runs when nobody is dead.
        add("Rise", Special, Heal, Buff, Stat::Health,
            "d = TargetsFilter(AllAllies, Dead); if Condition(CountTargets(d), 0, GreaterThan, All):"
            "r = RandomTargets(d, 1, Unique), ModifyStat(r, hp(r) × 0.3, Health, Relative, true); Heal(friends, spi)");
        add("Chilli", Special, Defensive, Buff, Stat::Attack, "Amplify(friends, Amplify, 2, Buff, 15)");
        add("Straw", Special, Defensive, Buff, Stat::Shield,
            "t = friends; ModifyExhaustionOverTime(t, ImmuneToExhaustion, 2, Awake, Buff); Absorb(t, Absorb, 2, Buff, "
            "50)");
        // Friends with 72, 60 and 100 Attack sum to 232, which makes a hit of 278.4.
        add("Hug", Special, Attack, Debuff, Stat::Health,
            "hit(SelectedEnemy, Measures(CombatantStat(friends, Attack, Absolute), Sum) × 1.2)");
        add("Rain", Special, Defensive, Buff, Stat::Spirit,
            "t = friends; ModifySpiritOverTime(t, spi0(t) × 0.3, 3, SpiritUp, Buff); Reshuffle(0, 3, 1)");
        add("Song", Special, Defensive, Buff, Stat::Attack,
            "t = TargetsFilter(AllAllies, Self, true); ModifyUltimateMeter(t, 2); TriggerAbility(t, Song, Buff)");
        // The empty braces fill the place of values; they are needed to reach the cooldown
        // parameter behind it.
        add("Morning", Landing, Heal, Buff, Stat::Health, "t = friends; Heal(t, hp(t) × 0.05)", {}, 2);
        add("Stone", Landing, Attack, Debuff, Stat::Health, "t = Targets(RandomAliveEnemy); hit(t, atk × 0.8)");
        // The rows from Nibble to Draught are listed by enemies only. They contain no @p and so
        // need no values.
        add("Nibble", Active, Attack, Debuff, Stat::Health, "hit(SelectedEnemy, atk)");
        add("Tune", Active, Spell, Debuff, Stat::Health,
            "t = foes; hit(t, atk × 0.4); ModifyHealFactorOverTime(t, -0.3, 2, HealDown, Debuff)");
        add("Ring", Active, Spell, Debuff, Stat::Health,
            "hit(SelectedEnemy, atk × 0.6); MuteAbilities(SelectedEnemy, Silence, 1, true, true, false)");
        add("Hush", Active, Spell, Debuff, Stat::Health,
            "if Condition(RandomValue(0, 100), 40, LessThan, All):"
            "ModifyExhaustionOverTime(SelectedEnemy, Sleeping, 1, Sleep, Debuff)",
            {}, 1);
        add("Share", Active, Heal, Buff, Stat::Health,
            "w = TargetExtreme(friends, Health, LowestPercentage, 1); Heal(CombineTargets(Self, w, Or), hp(Self) × "
            "0.1)");
        add("Draught", Active, Spell, Debuff, Stat::Health, "hit(RandomAliveEnemy, atk × 0.8)");

        // Shield and Critical are the same for each hero. The lists hold three Active abilities
        // followed by one Special; a Landing ability has its own argument, which four heroes leave
        // out.
        const auto hero = [this](const char* name, CharacterColor color, int health, int attack, int spirit, int speed,
                                 const std::vector<const char*>& abilities, const char* landing = "") {
            AddCharacter({.Name = name,
                          .BaseStats = {.Health = health,
                                        .Attack = attack,
                                        .Spirit = spirit,
                                        .Shield = 20,
                                        .Critical = 10,
                                        .Speed = speed},
                          .BaseColor = color},
                         abilities, landing);
        };
        using enum CharacterColor;
        hero("Cook", Blue, 900, 60, 40, 85, {"Strike", "Guard", "Duck", "Armour"}, "Morning");
        hero("Archer", Red, 600, 100, 30, 110, {"Strike", "Gravel", "Itch", "Needles"}, "Stone");
        hero("Gardener", Green, 650, 55, 90, 95, {"Strike", "Soup", "Broth", "Rise"});
        hero("Smith", Red, 960, 72, 35, 75, {"Bell", "Sweep", "Thorns", "Hug"});
        hero("Piper", Yellow, 760, 70, 80, 85, {"Strike", "Soup", "Pep", "Song"}, "Morning");
        hero("Knitter", Purple, 980, 64, 55, 80, {"Strike", "Thorns", "Cleaning", "Straw"});
        hero("Thief", Green, 590, 110, 30, 115, {"Taste", "Hide", "Gravel", "Chilli"});
        hero("Monk", Blue, 660, 60, 70, 105, {"Sweep", "Cleaning", "Itch", "Rain"}, "Stone");

        // Shield keeps its default. The second set of stats is a fifth of the first by integer
        // division: the Moth's 130 and 75 give 26 and 15. Multiples of 5 lose nothing, whereas 132
        // would also give 26.
        const auto enemy = [this](const char* name, CharacterColor color, int health, int attack, NpcType type,
                                  const std::vector<const char*>& abilities) {
            AddCharacter({.Name = name,
                          .BaseStats = {.Health = health, .Attack = attack, .Spirit = 20, .Critical = 5, .Speed = 95},
                          .BaseColor = color,
                          .NpcAttributes = NpcAttributes{type, {.Health = health / 5, .Attack = attack / 5}}},
                         abilities);
        };
        enemy("Moth", Yellow, 130, 75, NpcType::Minion, {"Nibble"});
        enemy("Frog", Green, 300, 110, NpcType::Normal, {"Nibble", "Tune"});
        enemy("Clock", Red, 250, 125, NpcType::Normal, {"Nibble", "Ring"});
        enemy("Seal", Blue, 280, 115, NpcType::Normal, {"Nibble", "Share", "Hide"});
        enemy("Ox", Purple, 280, 120, NpcType::Normal, {"Hush", "Nibble"});
        enemy("Baron", Purple, 900, 170, NpcType::RaidBoss, {"Nibble", "Draught", "Pep", "Itch"});
    }
};

} // namespace Korvane::Combat
