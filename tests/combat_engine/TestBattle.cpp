/*
 * Runs scripted battles against an AbilityController and keeps what happened as text. DoLine reads
 * one line and either changes the state directly, runs a turn's effects, or has Use build a
 * one-off ability and execute it. Callbacks installed by the constructor append stat and
 * status-effect changes to Events. Rolls come from the ScriptedRandom inside the state, so they
 * have to be queued before the line that draws them.
 */
#include "tests/combat_engine/TestBattle.h"
#include "combat_engine/abilities/AbilitySteps.h"
#include "combat_engine/abilities/StatusEffects.h"
#include <fmt/format.h>

namespace Korvane::Combat {

// The choice of letters matters: operator[] turns a letter into an index by subtracting 'A' or
// 'X', and letters below 'X' are heroes.
static constexpr std::string_view Names = "ABCXYZ";

// The bound is inclusive: Next(0, 100) asks for Draw(99), so a queued 99 is accepted and 100
// throws.
int ScriptedRandom::Draw(int highest) {
    ++Draws;
    if (Values.empty()) return highest;
    const int value = Values.front();
    Values.pop_front();
    if (value > highest) throw std::out_of_range("The test's roll is too high.");
    return value;
}

// Each character of separators splits. A new word starts only after a non-empty one, so runs of
// separators count once: "X.Shield = 30" cut at " =" gives "X.Shield" and "30".
static std::vector<std::string> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string> words(1);
    for (const char c : text)
        if (separators.find(c) == separators.npos)
            words.back() += c;
        else if (!words.back().empty())
            words.emplace_back();
    if (words.back().empty()) words.pop_back();
    return words;
}

static std::shared_ptr<Ability> MakeAbility(const std::string& steps) {
    static int count = 0;
    auto ability = std::make_shared<Ability>();
    ability->Id = AsGuid(++count);
    ability->Name = steps;
    // The 3 and 1 are the first levels at which a value holds, so level 2 gets 10 and level 4 gets
    // 30. The steps are read with these variables, hence they are set first.
    ability->Variables = {{AsGuid("p"), "p", {{3, AbilityNodeData(30)}, {1, AbilityNodeData(10)}}}};
    ability->Nodes = ReadAbilitySteps(steps, ability->Variables);
    return ability;
}

static CombatantState MakeFighter(char name, CombatantType type) {
    auto combatant = std::make_shared<Combatant>();
    combatant->Id = AsGuid(std::string(1, name));
    combatant->Color = CharacterColor::Purple;
    combatant->Stats = {.Health = 100, .Attack = 20, .Spirit = 10, .Speed = 50};
    std::vector<AbilityState> abilities;
    for (int i = 0; i < 4; ++i) abilities.emplace_back(MakeAbility("hit(SelectedEnemy, 10)"), 1);
    return CombatantState(StatsState(combatant->Stats), combatant, std::make_shared<Character>(), std::nullopt,
                          std::move(abilities), {}, type);
}

static std::shared_ptr<CombatState> MakeState() {
    std::vector<CombatantState> heroes, enemies;
    for (const char name : Names)
        (name < 'X' ? heroes : enemies)
            .push_back(MakeFighter(name, name < 'X' ? CombatantType::Player : CombatantType::Npc));
    std::vector<WaveState> waves;
    waves.emplace_back(nullptr, TeamState(std::move(enemies)));
    // Random() casts to ScriptedRandom without a check, so no other generator may be passed here.
    return std::make_shared<CombatState>(DungeonState(nullptr, std::move(waves)), TeamState(std::move(heroes)),
                                         std::make_unique<ScriptedRandom>());
}

TestBattle::TestBattle(bool isHybrid) : _state(MakeState()), _abilities(*_state, isHybrid ? this : nullptr) {
    // X, Y and Z are looked up through CurrentWave(), so the wave has to start before the loop.
    _state->Dungeon.NextWave();
    for (const char name : Names) {
        auto& fighter = (*this)[name];
        _state->CurrentTurnOrder.Combatants.push_back(&fighter);
        // The event is recorded before the controller reacts, so a change stands in Events ahead
        // of those it causes. The callbacks capture this, so the battle must stay at its address.
        fighter.CurrentStats.SetStatsModifiedAction([this, name](const StatsModifiedEventArgs& args) {
            Events.push_back(std::string(1, name) + "." + ToText(args.Stat) + " " + ToText(args.AmountModified));
            EXPECT_EQ(args.Target, &(*this)[name]);
            _abilities.OnStatsModified(args);
        });
        fighter.SetStatusEffectAction([this, name](const StatusEffectEventArgs& args) {
            Events.push_back(std::string(1, name) + (args.Effect.IsRemoved ? " -" : " +") + args.Effect.AssetsId);
        });
    }
}

// 'Y' gives index 1; a letter outside the teams, such as 'D', makes at() throw.
CombatantState& TestBattle::operator[](char name) {
    return name < 'X' ? _state->Players.Combatants.at(std::size_t(name - 'A'))
                      : _state->Dungeon.CurrentWave()->Npcs.Combatants.at(std::size_t(name - 'X'));
}

void TestBattle::DoLine(std::string_view line) {
    // Only the first ": " splits, so the steps may contain an if with its own colon.
    if (const auto colon = line.find(": "); colon != line.npos)
        return Use(line.substr(0, colon), std::string(line.substr(colon + 2)));

    const auto words = Split(line, " =");
    if (words[0] == "roll") {
        for (const auto& value : words | std::views::drop(1)) Random().Values.push_back(ConvertTo<int>(value));
    } else if (words[0] == "start" || words[0] == "end" || words[0] == "turn") {
        // "turn" passes both checks below, and the start of every effect runs before the first
        // end.
        const auto& effects = (*this)[words[1][0]].StatusEffects;
        if (words[0] != "end")
            for (const auto& effect : effects) _abilities.StartOwnTurn(*effect);
        if (words[0] != "start")
            for (const auto& effect : effects) _abilities.EndOwnTurn(*effect);
    } else if (auto& fighter = (*this)[words[0][0]]; words[0].ends_with(".Color")) {
        auto combatant = std::make_shared<Combatant>(*fighter.Combatant);
        combatant->Color = ConvertTo<CharacterColor>(words[1]);
        fighter.Combatant = combatant;
    } else {
        // The clear below drops what the set-up itself recorded and also the events of earlier
        // lines, so set-up belongs before the actions under test.
        ModifyStatEffect cause;
        cause.Target = &fighter;
        fighter.CurrentStats.SetStat(cause, ConvertTo<Stat>(words[0].substr(2)), ConvertTo<FixedPoint>(words[1]));
        Events.clear();
    }
}

// Words after the user are told apart by what they parse as: in "A>Y Heal 3", Heal is a sub-type,
// 3 a level, and Y is neither and becomes the target.
void TestBattle::Use(std::string_view user, const std::string& steps) {
    const auto words = Split(user, " >");
    auto& fighter = (*this)[words[0][0]];
    char target = fighter.IsPlayer() ? 'X' : 'A';
    auto ability = MakeAbility(steps);
    int level = 1;
    for (const auto& word : words | std::views::drop(1))
        if (const auto subType = TryConvertTo<AbilitySubType>(word))
            ability->SubType = *subType;
        else if (!TryConvertTo<int>(word))
            target = word[0];
        else
            level = ConvertTo<int>(word);
    ability->ShouldBreakStealth = ability->SubType == AbilitySubType::Attack;
    Use(fighter, target, ability, level);
}

// The ability is kept in the user's LandingAbility, replacing the one from an earlier Use.
// Afterwards triggered abilities run for all six fighters in the order of Names.
void TestBattle::Use(CombatantState& user, char target, std::shared_ptr<Ability> ability, int level) {
    user.LandingAbility.emplace(ability, 1);
    auto& order = _state->CurrentTurnOrder;
    order.CurrentCombatant = &user;
    order.SelectedCombatants = {&user, &(*this)[target]};
    _abilities.Execute(*user.LandingAbility, level);
    for (auto* other : order.Combatants) _abilities.ExecuteTriggered(*other);
}

// Marks the selected combatants by setting their Spirit to 123, then collects the marked ones in
// the order of Names, not of selection. The mark stays, so no fighter may have 123 Spirit
// beforehand.
std::string TestBattle::Choose(const std::string& targets) {
    Do("A: ModifyStat(" + targets + ", 123, Spirit, Absolute, true)");
    std::string chosen;
    for (const char name : Names)
        if ((*this)[name].CurrentStats.Get(Stat::Spirit) == 123) chosen += name;
    return chosen;
}

// Cutting at both space and dot drops the blank after a comma: " Y.Health" gives "Y" and "Health".
std::string TestBattle::FormatStats(std::string_view stats) {
    std::string text;
    for (const auto& entry : Split(stats, ",")) {
        const auto words = Split(entry, " .");
        const auto value = (*this)[words[0][0]].CurrentStats.Get(ConvertTo<Stat>(words[1]));
        text += (text.empty() ? "" : ", ") + words[0] + "." + words[1] + " " + value.ToString();
    }
    return text;
}

void TestBattle::Reshuffle(int level1, int level2, int level3) {
    Events.push_back(fmt::format("Reshuffle {} {} {}", level1, level2, level3));
}

void TestBattle::IncreaseUltimateCharge(CombatantState& combatant, int amount) { combatant.UltimateCharge += amount; }

} // namespace Korvane::Combat
