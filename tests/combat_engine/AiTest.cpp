/*
 * Checks which ability, targets and card the AI chooses in classic and hybrid battles. Each test
 * starts a turn, sets stats or cards by hand and then calls Execute. The returned choice is only
 * compared and never played, so the battle stays as the test prepared it.
 */
#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "tests/combat_engine/Battle.h"

using namespace Korvane::Combat;

namespace {

// Heal and Cheer have the same steps and differ only in MainAffectedStat, so a different choice
// between them comes from this description and not from their effect. The enemies' speed of 1 lets
// a hero with the default 50 act first.
struct AiGameData : SimpleGameData {
    AiGameData() {
        using enum AbilityBehaviour;
        Define("Attack", "hit(SelectedEnemy, 10)", {.Behaviour = Debuff, .MainAffectedColor = CharacterColor::Red});
        Define("Heal", "Heal(Self, 1)", {.Behaviour = Buff, .MainAffectedStat = Stat::Health});
        Define("Cheer", "Heal(Self, 1)", {.Behaviour = Buff, .MainAffectedStat = Stat::Attack});
        Define("Great", "hit(SelectedEnemy, 10)", {.Type = AbilityType::Special});
        for (const auto* enemy : {"X", "Y", "Z"}) Enemy(enemy, {"Attack"}, "", 1);
        AddDungeon("cave", {{"X", "Y", "Z"}});
    }
};

} // namespace

TEST(Ai, PicksTheAbilityByBehaviourAndHealth) {
    // The health is that of A, out of 100. A normal AI finds Heal useful up to 50 and a defensive
    // one up to 60, while Cheer doesn't depend on health because it affects Attack. An aggressive
    // AI prefers the debuff even at 10 health, and without one takes the last ability, here Heal
    // at full health.
    const std::tuple<AiBehaviour, std::vector<const char*>, int, const char*> cases[] = {
        {AiBehaviour::Normal, {"Heal", "Attack"}, 40, "Attack"}, // from the last to the first
        {AiBehaviour::Normal, {"Attack", "Heal"}, 51, "Attack"},
        {AiBehaviour::Normal, {"Attack", "Heal"}, 50, "Heal"},
        {AiBehaviour::Normal, {"Attack", "Cheer"}, 100, "Cheer"},
        {AiBehaviour::Defensive, {"Attack", "Heal"}, 60, "Heal"},
        {AiBehaviour::Defensive, {"Attack", "Heal"}, 61, "Attack"}, // nothing is useful: falls back to the debuff
        {AiBehaviour::Aggressive, {"Attack", "Cheer"}, 10, "Attack"},
        {AiBehaviour::Aggressive, {"Cheer", "Heal"}, 100, "Heal"},
    };
    for (const auto& [behaviour, abilities, health, expected] : cases) {
        AiGameData data;
        data.Hero("A", abilities);
        Battle<Classic::CombatManager> battle(data, "cave");
        battle.Engine.EnsureTurnInProcess();
        battle.Set("A", Stat::Health, health);
        Classic::AiInputStrategy ai;
        ai.Behaviour = behaviour;
        EXPECT_EQ(ai.Execute(*battle.State).AbilityId, AsGuid(expected)) << NameOf(behaviour) << " " << health;
    }
}

TEST(Ai, TargetsTheStrongestAllyAndWeakestEnemy) {
    AiGameData data;
    data.Hero("A", {"Attack"});
    data.Hero("B", {"Attack"}, "", 1);
    Battle<Classic::CombatManager> battle(data, "cave");
    battle.Engine.EnsureTurnInProcess();
    const auto targets = [&] {
        const auto chosen = Classic::AiInputStrategy().Execute(*battle.State).SelectedCombatantIds.value();
        std::string names;
        for (const auto& id : chosen) names += battle.State->GetCombatant(id).Character->Name;
        return names;
    };
    // The names are the chosen ally and enemy. With equal health the first of each team wins. The
    // changes below add up: Y at 99 becomes the weakest enemy, then A at 99 leaves B as the
    // strongest ally.
    EXPECT_EQ(targets(), "AX");
    battle.Set("Y", Stat::Health, 99);
    EXPECT_EQ(targets(), "AY");
    battle.Set("A", Stat::Health, 99);
    EXPECT_EQ(targets(), "BY");
    // The constraint outweighs health: Z is chosen with 100 although Y has 99.
    battle.Set("Z", Stat::TargetConstraint, int(TargetConstraint::MustBeTargeted));
    EXPECT_EQ(targets(), "BZ");
}

TEST(Ai, PlaysSpecialAndHighCardsFirst) {
    AiGameData data;
    data.Hero("A", {"Attack", "Cheer", "Great"});
    Battle<Hybrid::CombatManager> battle(data, "cave", data.HybridControllers);
    battle.Engine.EnsureTurnInProcess();
    auto& hand = battle.State->Players.Hand;
    const auto& abilities = battle["A"].ActiveAbilities;
    hand.clear();
    // The pairs are ability index and card level: Attack 1, Cheer 2, Great 1, Attack 2.
    for (const auto& [ability, level] : {std::pair(0, 1), {1, 2}, {2, 1}, {0, 2}})
        hand.push_back({AsGuid(int(hand.size())), &battle["A"], abilities[std::size_t(ability)].Ability.get(), level});
    // Great comes first despite its level 1 because it is special. The others follow by falling
    // level, and the two cards of level 2 are in hand order. The pointers are taken once the hand
    // is complete, as adding cards could move them.
    const Hybrid::CardList expected{&hand[2], &hand[1], &hand[3], &hand[0]};
    EXPECT_EQ(Hybrid::GetPrioritizedCards(*battle.State), expected);

    // The wave has no leader, so allies and enemies are relative to the current team.
    ASSERT_EQ(battle.State->CurrentTurnOrder.CurrentCombatant, nullptr);
    const auto action = Hybrid::AiInputStrategy().Execute(*battle.State);
    EXPECT_EQ(action.CardId, hand[2].Id);
    EXPECT_EQ(action.SelectedCombatantIds, (TargetIds{battle.Id("A"), battle.Id("X")}));
    // All cards belong to A, so none can be played once A is stunned, and the action has an empty
    // card id.
    battle.Set("A", Stat::Exhaustion, int(Exhaustion::Stunned));
    EXPECT_TRUE(Hybrid::AiInputStrategy().Execute(*battle.State).CardId.IsEmpty());
}
