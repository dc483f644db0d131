/*
 * Checks how the node graph of an ability is executed and how invalid graphs and texts fail.
 * ReadAbilitySteps turns a text into nodes, some tests rewire these by hand, and Use lets A play
 * them against X. Use returns the error message, or "none" if nothing was thrown, so success and
 * failure are compared in the same way. State changes and execution results remain in the battle
 * after Use, where the tests inspect them.
 */
#include "combat_engine/abilities/AbilityGraph.h"
#include "combat_engine/abilities/AbilitySteps.h"
#include "tests/combat_engine/TestBattle.h"
#include "tests/common/ErrorMessageOf.h"

using namespace Korvane::Combat;

// The name Song appears in the messages about missing results. Each call creates a new ability,
// but the battle keeps the effects of earlier calls.
static std::string Use(TestBattle& battle, std::vector<AbilityNode> nodes) {
    auto ability = std::make_shared<Ability>();
    ability->Name = "Song";
    ability->Nodes = std::move(nodes);
    return ErrorMessageOf([&] { battle.Use(battle['A'], 'X', ability); });
}

TEST(AbilityGraph, InvalidGraphThrowsADescriptiveError) {
    // Parameter indices count from 0: Damage(SelectedEnemy, 5, Default) lacks its fourth input, so
    // the message names index 3. A constant that can't be read as the needed type, such as Loud
    // for a color, gives the same kind of message. The ids in the messages come from
    // ReadAbilitySteps, so numbering nodes differently there changes the expected texts.
    const std::pair<const char*, const char*> cases[] = {
        {"Sing(Self)", "Controller Sing does not exist in HybridSpecificAbilityNodeController."},
        {"Damage(SelectedEnemy, 5, Default)",
         "Parameter with index 3 in DamageInputs is not connected to a FixedPoint node."},
        {"Damage(SelectedEnemy, 5, Loud, 0)",
         "Parameter with index 2 in DamageInputs is not connected to a CharacterColor node."},
        {"Damage(5, 5, Default, 0)", "Parameter with index 0 in DamageInputs is not connected to a Target node."},
        {"MuteAbilities(Self, AllAllies)",
         "Parameter with index 2 in MuteAbilitiesOverTimeInputs is not connected to a int node."},
        {"Evade(Self)", "Parameter with index 2 in DamageModifierInputs is not connected to a int node."},
        {"hit(SelectedEnemy, taunt)",
         "Can not get execution result with id 00000007-0000-0000-0000-000000000000 for ability 'Song'.\n"
         "    The step ModifyTargetConstraintOverTime(Self, MustBeTargeted, 1, Taunt, Buff) has no result. It may have "
         "found no target."},
        {"CombatantStat(CombatantStat(TargetsFilter(All, Dead), Attack, Initial), Attack, Initial)",
         "Can not get execution result with id 00000006-0000-0000-0000-000000000000 for ability 'Song'.\n"
         "    The step CombatantStat(TargetsFilter, Attack, Initial) has no result. It may have found no target."},
        {"RandomTargets(All, 2147483647, AllowDuplicates)", "A node can't pick 2147483647 targets."},
        {"hit(SelectedEnemy, 5 ÷ 0)", "Attempted to divide by zero."},
        {"hit(RandomDeadAlly, 5)", "There is nobody to choose from."},
        {"hit(Self, CombatantStat(Self, Exhaustion, Initial))", "Exhaustion is not a base stat."},
    };
    for (const auto& [steps, message] : cases) {
        TestBattle battle;
        // The text is parsed before Use is entered, so a syntax error would escape the test
        // instead of being compared with the message.
        EXPECT_EQ(Use(battle, ReadAbilitySteps(steps)), message) << steps;
    }
}

TEST(AbilityGraph, StartsAtTheNodeWithoutPredecessor) {
    TestBattle battle;
    auto nodes = ReadAbilitySteps("hit(SelectedEnemy, 5)");
    // Execution has to follow the links between nodes, not their order in the list.
    std::ranges::reverse(nodes);
    EXPECT_EQ(Use(battle, nodes), "none");
    EXPECT_EQ(battle.FormatStats("X.Health"), "X.Health 95");

    // After the reversal, back() is the starting node. Linking the final step to it closes a
    // circle in which each node has a predecessor.
    nodes.front().OutputNodes = {nodes.back().Id};
    EXPECT_EQ(Use(battle, nodes), "No starting node found for ability.");
    EXPECT_EQ(Use(battle, {}), "No starting node found for ability.");
}

TEST(AbilityGraph, EndsALoopAtTheHundredthVisit) {
    TestBattle battle;
    auto nodes = ReadAbilitySteps("if Condition(1, 1, Equal, All): hit(SelectedEnemy, 1)");
    const auto condition = std::ranges::find(nodes, "Condition", &AbilityNode::Controller);
    // The condition is always true, so linking the hit back to it creates an endless loop of two
    // nodes.
    nodes.back().OutputNodes = {condition->Id};
    EXPECT_EQ(Use(battle, nodes), "Max number of recursions in ability execution.");
    const int constants = int(condition - nodes.begin());
    // The hundredth visit throws, so 99 nodes run. The constants run once, and the rest alternates
    // between condition and hit, starting with the condition. With 6 constants, 93 visits remain,
    // which makes 46 hits and a health of 54.
    EXPECT_EQ(battle['X'].Health(), 100 - (99 - constants) / 2);
}

TEST(AbilityGraph, HybridNodesExistOnlyInHybridMode) {
    // A TestBattle is hybrid unless it is given false.
    TestBattle hybrid, classic(false);
    hybrid.Do("A: ModifyUltimateMeter(AllAllies, 2); Reshuffle(1, 2, 3)");
    EXPECT_EQ(hybrid['C'].UltimateCharge, 2);
    EXPECT_EQ(hybrid.Events, std::vector<std::string>{"Reshuffle 1 2 3"});
    EXPECT_EQ(Use(classic, ReadAbilitySteps("Reshuffle(1, 2, 3)")),
              "Controller Reshuffle does not exist in CompositeAbilityNodeController.");
}

TEST(AbilityGraph, KeepsTheResultsOfTheLastExecution) {
    TestBattle battle;
    const auto nodes = ReadAbilitySteps("CountTargets(AllEnemies); Targets(Self); taunt");
    EXPECT_EQ(Use(battle, nodes), "none");
    const auto& ability = *battle['A'].CurrentAbility;
    // Finds a result through the id of the first node of that kind. The kind must occur in the
    // nodes, as the end iterator would be dereferenced otherwise.
    const auto of = [&](const char* kind) -> const ExecutionResult& {
        return GetExecutionResult(ability, std::ranges::find(nodes, kind, &AbilityNode::Controller)->Id);
    };
    EXPECT_EQ(of("CountTargets").As<int>(), 3);
    // A whole number can also be read as a FixedPoint, while a target list can't be read as a
    // number.
    EXPECT_EQ(of("CountTargets").As<FixedPoint>(), 3);
    EXPECT_EQ(of("Targets").As<CombatantList>(), CombatantList{&battle['A']});
    EXPECT_THROW(of("Targets").As<int>(), InvalidCastException);
    EXPECT_THROW(of("ModifyTargetConstraintOverTime"), ExecutionException);
}

TEST(AbilityGraph, FailedCounterattackRestoresTheTurnOrder) {
    TestBattle battle;
    battle.Do("X: Counterattack(Self, Counter, 1)");
    const auto broken = std::make_shared<Ability>();
    broken->Id = AsGuid("broken");
    // X counters with its first ability. This one has no nodes, so it throws in the middle of A's
    // valid attack, while the counterattack has changed the turn order.
    battle['X'].ActiveAbilities[0] = AbilityState(broken, 1);
    EXPECT_EQ(Use(battle, ReadAbilitySteps("hit(SelectedEnemy, 5)")), "No starting node found for ability.");
    EXPECT_EQ(battle.State().CurrentTurnOrder.CurrentCombatant, &battle['A']);
    EXPECT_EQ(battle.State().CurrentTurnOrder.SelectedCombatants, (CombatantList{&battle['A'], &battle['X']}));
}

TEST(AbilitySteps, SyntaxErrorsNameThePosition) {
    // The message quotes the text that is left where reading stopped. It is empty for "hit(Self,
    // 5" because the end came before the closing bracket.
    const std::pair<const char*, const char*> cases[] = {
        {"hit(Self, 5", "Can't read an ability from \"\" on."},
        {"hit(Self, 5) taunt", "Can't read an ability from \"taunt\" on."},
        {"hit(Self, )", "Can't read an ability from \")\" on."},
        {"hit(Self, @p)", "There is no variable @p."},
        {"if CountTargets(All): taunt", "An if needs a Condition."},
    };
    for (const auto& [steps, message] : cases) EXPECT_EQ(ErrorMessageOf([&] { ReadAbilitySteps(steps); }), message);
}
