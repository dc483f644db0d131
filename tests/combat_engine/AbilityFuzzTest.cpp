/*
 * Plays randomly damaged abilities in many short battles. A Mutator edits the parsed nodes of a
 * text from ValidAbilities rather than the text itself, so the damage includes missing nodes,
 * duplicate ids and loops. One seed feeds both the Mutator and the random source of the battle,
 * which makes a run repeatable. The eight actions of a battle share that Mutator and the battle
 * state, so an action can only be replayed together with those before it.
 */
#include "combat_engine/abilities/AbilitySteps.h"
#include "tests/combat_engine/TestBattle.h"
#include <iterator>
#include <random>
#include <sstream>

using namespace Korvane::Combat;

/// Together they use every node kind.
static const char* const ValidAbilities[] = {
    "t = RandomTargets(foes, 3, AllowDuplicates); hit(t, atk × @p); Heal(friends, spi ÷ 2, 3)",
    "DamageOverTime(foes, atk, Red, 0, 2, Itch, 2, Debuff, Green); HealOverTime(friends, spi, 3, Soup)",
    "hit(SelectedEnemy, 9); if Condition(RandomValue(0, 100), @p, LessThan, All): stun(SelectedEnemy), taunt; "
    "Heal(Self, 1)",
    "ModifyAttackOverTime(All, atk0(All) × 2, 2, Up, Buff); ModifyCriticalOverTime(Self, 50, 1, Up, Buff)",
    "ModifyHealFactorOverTime(All, -0.3, 2, Down, Debuff); ModifySpiritOverTime(AllAllies, 5, 0, Up, Buff)",
    "ModifySpeedOverTime(All, 0.5, 2, Up, Buff); RemoveActiveEffects(All, Any, _, 2, Random)",
    "Counterattack(All, C, 1, Buff); Evade(All, E, 1, Buff, 50); Absorb(All, A, 1, Buff, 50); hit(All, 1)",
    "shield(All, 20); Shieldforce(Self, S, 2, Buff, 30); Amplify(All, P, 2, Buff, 15); LifeSteal(All, L, 2); hit(All, "
    "10)",
    "MuteAbilities(foes, M, 1, true, false, true); TriggerAbility(friends, T, Buff); ModifyUltimateMeter(Self, 1)",
    "t = TargetExtreme(friends, Health, LowestPercentage, 2); Heal(CombineTargets(Self, t, Not), Measures(atk, Mode))",
    "d = TargetsFilter(All, Dead, false, _, TargetsFilter(All, Player, true, _, _, Booleans)); "
    "if Condition(CountTargets(d), 0, GreaterThan, Any): ModifyStat(d, 9, Health, Absolute, true); Reshuffle(0, 1, 2)",
    "t = Targets(RandomAliveEnemy); hit(t, CountStatusEffects(t, Debuff) + 5)"};

// Gives @p in ValidAbilities its value. The parser needs the list to accept the name, and the
// ability gets the same list for its execution.
static const std::vector<AbilityVariable> Variables = {{AsGuid("p"), "p", {{1, AbilityNodeData(50)}}}};

/// Constants that are valid for some input, but rarely for the one they are put in.
static const std::vector<std::string> Texts = [] {
    // Words are split at whitespace, so each literal except the last must end in a space or two
    // words would merge. "a,b," stays one word, commas included.
    std::istringstream words(
        "0 1 -1 3 100 2147483647 -2147483648 1e9 99999999999 0.0000000002 true False All Self SelectedEnemy AllEnemies "
        "AllAllies RandomDeadAlly RandomAliveAlly Any Random Default Blue Health Exhaustion TargetConstraint "
        "HealFactor "
        "Shield Absolute Relative Percentage Initial Sleeping ImmuneToExhaustion MustNotBeTargeted Buff Debuff Divide "
        "Subtract Median Span Average Booleans HighestValue Unique AllowDuplicates NotEqual Not Or DamageOverTime a,b, "
        "00000001-0000-0000-0000-000000000000");
    return std::vector(std::istream_iterator<std::string>(words), {});
}();

/// Applies random authoring mistakes to a valid ability.
class Mutator {
public:
    explicit Mutator(unsigned seed) : _random(seed) {}

    // The count must not be 0 because of the modulo. The standard fixes the output of mt19937 but
    // not that of its distributions, so a plain modulo keeps the picks the same on each platform.
    int Pick(std::size_t count) { return int(_random() % count); }
    auto& PickOf(auto& list) { return list[std::size_t(Pick(std::size(list)))]; }

    std::vector<AbilityNode> Mutate(std::vector<AbilityNode> nodes) {
        // Makes 0 to 5 faults, so some abilities stay valid. Erasing can empty the list, and
        // PickOf would then divide by zero, hence the second condition.
        for (int faults = Pick(6); faults > 0 && !nodes.empty(); --faults) {
            auto& node = PickOf(nodes);
            switch (Pick(9)) {
            case 0:
                node.Controller = PickOf(nodes).Controller;
                break;
            case 1:
                if (!node.InputNodes.empty()) PickOf(node.InputNodes) = PickOf(nodes).Id;
                break;
            case 2:
                node.InputNodes.push_back(PickOf(nodes).Id);
                break;
            case 3:
                node.OutputNodes.push_back(PickOf(nodes).Id);
                break;
            case 4:
                node.OutputNodes = {PickOf(nodes).Id};
                break;
            case 5:
                node.Id = Pick(2) ? PickOf(nodes).Id : Guid();
                break;
            case 6:
                nodes.erase(nodes.begin() + Pick(nodes.size()));
                break;
            // Reached for 7 and 8, so two faults in nine change constants. This goes through the
            // whole ability, not just the picked node, and replaces about a third of the assigned
            // values.
            default:
                for (auto& constant : nodes)
                    if (constant.AssignedValue && Pick(3) == 0) constant.AssignedValue = AbilityNodeData(PickOf(Texts));
            }
        }
        return nodes;
    }

private:
    std::mt19937 _random;
};

/// Invalid game data may only make an ability throw one of our exceptions; the battle continues. For a longer search:
/// --gtest_filter=AbilityFuzz.* --gtest_shuffle --gtest_repeat=1000
TEST(AbilityFuzz, BrokenAbilitiesNeverBreakTheBattle) {
    // Different test seeds give ranges that don't overlap: seed 0 covers 0 to 499 and seed 3
    // covers 1500 to 1999.
    const auto first = unsigned(testing::UnitTest::GetInstance()->random_seed()) * 500;
    int failed = 0;
    for (unsigned seed = first; seed < first + 500; ++seed) {
        SCOPED_TRACE(seed);
        Mutator mutator(seed);
        TestBattle battle;
        battle.State().Random = MT64RandomFactory::Instance.Create(int(seed));
        // The turn order has its own pointer to the random source, which must follow when
        // State().Random is replaced.
        battle.State().CurrentTurnOrder.Random = battle.State().Random.get();
        battle.Do("A.Critical = 50", "B.Health = 0", "Y.Health = 0");
        for (int action = 0; action < 8; ++action) {
            // Pick(6) leaves out the terminating null of the literal, which PickOf would count as
            // a seventh element.
            const std::string name(1, "ABCXYZ"[mutator.Pick(6)]);
            auto ability = std::make_shared<Ability>();
            ability->Variables = Variables;
            ability->Nodes = mutator.Mutate(ReadAbilitySteps(mutator.PickOf(ValidAbilities), Variables));
            // Parsing stays outside, since the unmutated text has to be readable. An exception of
            // another type isn't caught and fails the test.
            try {
                battle.Use(battle[name[0]], "ABCXYZ"[mutator.Pick(6)], ability);
            } catch (const Exception&) {
                ++failed;
            }
            battle.Do("turn " + name);
        }
    }
    // Of 500 × 8 = 4000 actions, 501 to 3499 must fail. Outside these bounds the mutations would
    // be too weak to reach the error paths or too strong to let abilities run.
    EXPECT_GT(failed, 500);
    EXPECT_LT(failed, 3500);
}
