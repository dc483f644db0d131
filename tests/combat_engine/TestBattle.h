#pragma once
#include "combat_engine/abilities/AbilityController.h"
#include "combat_engine/hybrid/HybridOperations.h"
#include <deque>
#include <gtest/gtest.h>

namespace Korvane::Combat {

/// Returns the queued values, then always the maximum, so no hit is critical and no chance roll succeeds.
class ScriptedRandom : public IRandom {
public:
    std::deque<int> Values;
    int Draws = 0;

    int Next(int min, int max) override { return min == max ? min : Draw(max - 1); }
    FixedPoint Next(FixedPoint min, FixedPoint max) override {
        return min == max ? min : FixedPoint(Draw(int(max) - 1));
    }

private:
    int Draw(int highest);
};

/// The heroes A, B, C against the enemies X, Y, Z, all alike: Health 100, Attack 20, Spirit 10, Speed 50, the rest 0,
/// purple, with four abilities that hit the selected enemy for 10.
///
/// A test scripts the battle line by line:
/// - "A: hit(SelectedEnemy, 30)": A uses an ability with these steps, then triggered abilities run. "A>Y" targets Y
///   instead of the first opponent. The name may be followed by the ability's sub-type (default Attack, the only one
///   that breaks stealth) and its level; @p is 10 on levels 1 and 2, 30 on 3 and 4;
/// - "start X", "end X", "turn X" for both: the combatant's own turn;
/// - "X.Shield = 30", "X.Color = Red", "roll 5 99": set-up.
class TestBattle : IHybridOperations {
public:
    explicit TestBattle(bool isHybrid = true);

    void Do(const auto&... lines) { (DoLine(lines), ...); }
    /// Makes a combatant use an ability built by the test.
    void Use(CombatantState& user, char target, std::shared_ptr<Ability> ability, int level = 1);
    /// The names of the combatants that a target expression selects for A.
    std::string Choose(const std::string& targets);
    /// The values of stats, as in "X.Health 70, Y.Health 100".
    std::string FormatStats(std::string_view stats);

    CombatantState& operator[](char name);
    CombatState& State() { return *_state; }
    ScriptedRandom& Random() { return static_cast<ScriptedRandom&>(*_state->Random); }

    std::vector<std::string> Events; // "X.Health -30", "X +Evade", "X -Evade"

private:
    void DoLine(std::string_view line);
    void Use(std::string_view words, const std::string& steps);
    void Reshuffle(int level1, int level2, int level3) override;
    void IncreaseUltimateCharge(CombatantState& combatant, int amount) override;

    std::shared_ptr<CombatState> _state;
    AbilityController _abilities;
};

} // namespace Korvane::Combat
