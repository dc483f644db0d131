/*
 * Produces lists of combatants for other nodes to use: it resolves a selector, then filters,
 * combines, counts or samples lists, or finds the holders of an extreme stat. Apart from the
 * Targets node, the inputs are InputTargets, so they take another node's list as well as a
 * selector. The combatants themselves aren't changed, and the resulting lists point to the same
 * objects. Filtering, combining and searching keep the input order, while PickAtRandom draws with
 * the combat state's generator.
 */
#include "combat_engine/abilities/nodes/NodeKind.h"
#include "common/conversions/ConvertTo.h"

// Nodes that select combatants. Dead ones are included unless stated otherwise.
namespace Korvane::Combat {

struct TargetsInputs {
    // This is a plain Input rather than InputTargets, so it takes a selector but not a list of
    // combatants.
    Input<Target> Targets;
};
BOOST_DESCRIBE_STRUCT(TargetsInputs, (), (Targets))

/// Random targets are rolled on every call, whereas other nodes reuse the turn's roll.
static CombatantList GetTargets(NodeContext& context, const TargetsInputs& in) {
    return context.State.CurrentTurnOrder.GetTargets(in.Targets, false);
}

struct TargetsFilterInputs : TargetingInputs {
    Input<TargetState> State;
    Input<bool> NegateState = false;
    Input<std::string> Tags = std::string();
    InputList<bool> Condition = true; // ignored unless it is a list
    Input<TargetOutput> Outputs = TargetOutput::Combatants;
};
BOOST_DESCRIBE_STRUCT(TargetsFilterInputs, (TargetingInputs), (State, NegateState, Tags, Condition, Outputs))

using StateTest = bool (*)(const CombatantState& target, const CombatantState& current);
// Adapts a member function of CombatantState to the StateTest signature, binding its arguments at
// compile time and ignoring the current combatant. Is<&CombatantState::IsRace, CharacterRace::Elf>
// therefore calls target.IsRace(CharacterRace::Elf).
template <auto Test, auto... Wanted> bool Is(const CombatantState& target, const CombatantState&) {
    return (target.*Test)(Wanted...);
}

/// Indexed by TargetState.
static constexpr StateTest StateTests[] = {
    [](auto&, auto&) { return true; },
    Is<&CombatantState::IsAlive>,
    Is<&CombatantState::IsDead>,
    [](auto& target, auto& current) { return target.Type == current.Type; },
    [](auto& target, auto& current) { return target.Type != current.Type; },
    [](auto& target, auto& current) { return &target == &current; },
    Is<&CombatantState::IsNpc>,
    Is<&CombatantState::IsPlayer>,
    Is<&CombatantState::IsStealthed>,
    Is<&CombatantState::IsTaunted>,
    Is<&CombatantState::IsExhausted>,
    Is<&CombatantState::IsSleeping>,
    Is<&CombatantState::IsStunned>,
    Is<&CombatantState::IsRace, CharacterRace::Elf>,
    Is<&CombatantState::IsRace, CharacterRace::Human>,
    Is<&CombatantState::IsRace, CharacterRace::Orc>,
    Is<&CombatantState::IsColor, CharacterColor::Blue>,
    Is<&CombatantState::IsColor, CharacterColor::Green>,
    Is<&CombatantState::IsColor, CharacterColor::Red>,
    Is<&CombatantState::IsColor, CharacterColor::Purple>,
    Is<&CombatantState::IsColor, CharacterColor::Yellow>,
    Is<&CombatantState::IsHeroRole, HeroRole::Damage>,
    Is<&CombatantState::IsHeroRole, HeroRole::Support>,
    Is<&CombatantState::IsHeroRole, HeroRole::Tank>,
    Is<&CombatantState::IsHeroRarity, HeroRarity::Great>,
    Is<&CombatantState::IsHeroRarity, HeroRarity::Rare>,
    Is<&CombatantState::IsHeroRarity, HeroRarity::Legendary>,
    Is<&CombatantState::IsHeroRarity, HeroRarity::Epic>,
    Is<&CombatantState::IsNpcType, NpcType::Miniboss>,
    Is<&CombatantState::IsNpcType, NpcType::Minion>,
    Is<&CombatantState::IsNpcType, NpcType::Normal>,
    Is<&CombatantState::IsNpcType, NpcType::RaidBoss>,
};

/// Whether the character has all of the comma-separated tags.
static bool HasTags(const Character& character, const std::string& tags) {
    const auto hasTag = [&](auto piece) {
        const std::string_view text(piece);
        const auto first = text.find_first_not_of(" \t\r\n");
        // A blank piece has no first character to keep, and calling substr with npos would throw,
        // hence the separate case. For " ice " the first kept position is 1 and the last is 3, so
        // the length is 3 - 1 + 1 = 3.
        const auto tag = first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
        return std::ranges::any_of(*character.Tags, [&](const auto& own) { return EqualIgnoringCase(own, tag); });
    };
    // Without required tags any character passes, even one that has no tag list; with required
    // tags, a missing list fails before it is dereferenced.
    return tags.empty() || (character.Tags && std::ranges::all_of(std::views::split(tags, ','), hasTag));
}

static ExecutionResult FilterTargets(NodeContext& context, const TargetsFilterInputs& in) {
    const auto targets = in.Targets.All();
    // Without targets the result is empty for both kinds of output, whereas targets that all fail
    // give an empty list or a list of false flags.
    if (targets.empty()) return {};
    const std::string tags = in.Tags;
    CombatantList found;
    FlagList passed;
    for (auto* target : targets) {
        // One flag is stored per target, so passed.size() is the index of the current one. A
        // condition list that is too short repeats its last value: with {true, false} and three
        // targets, the third reads false. NegateState inverts only the state test, not the
        // condition or the tags.
        const bool passes = (!in.Condition.IsList() || in.Condition[passed.size()]) &&
                            StateTests[int(TargetState(in.State))](*target, context.Origin()) != in.NegateState &&
                            HasTags(*target->Character, tags);
        // Failures are recorded too, which keeps the flags aligned with the targets. If A and C
        // pass out of A, B and C, the flags are true, false, true and the combatants are A, C.
        passed.push_back(passes);
        if (passes) found.push_back(target);
    }
    if (in.Outputs == TargetOutput::Booleans) return {passed};
    return {found};
}

struct TargetExtremeInputs : TargetingInputs {
    Input<Stat> Stat;
    Input<ExtremeCondition> Condition;
    Input<int> MaxCount = 1;
};
BOOST_DESCRIBE_STRUCT(TargetExtremeInputs, (TargetingInputs), (Stat, Condition, MaxCount))

/// Returns several combatants only on a tie.
static CombatantList FindExtreme(NodeContext&, const TargetExtremeInputs& in) {
    const auto targets = in.Targets.All();
    // The minmax call below requires at least one value.
    if (targets.empty()) return {};
    const ExtremeCondition condition = in.Condition;
    const Stat stat = in.Stat;
    const bool asPercentage =
        condition == ExtremeCondition::LowestPercentage || condition == ExtremeCondition::HighestPercentage;
    // Values run parallel to targets, so values[i] belongs to targets[i] in the final loop.
    NumberList values;
    for (const auto* target : targets)
        values.push_back(asPercentage ? target->CurrentStats.GetAsPercentage(stat) : target->CurrentStats.Get(stat));

    const auto [lowest, highest] = std::ranges::minmax(values);
    const bool isLowest = condition == ExtremeCondition::LowestPercentage || condition == ExtremeCondition::LowestValue;
    const auto extreme = isLowest ? lowest : highest;
    // Zero and negative counts are raised to 1, so a non-empty input always yields a combatant.
    // This also keeps a negative number from becoming a huge unsigned count.
    const auto maxCount = std::size_t(std::max(1, int(in.MaxCount)));
    CombatantList found;
    // Exact comparison works because the extreme is a copy of one of the values. With values 30,
    // 10, 10 and LowestValue, a MaxCount of 1 returns the second combatant, and 2 returns the
    // second and third.
    for (std::size_t i = 0; i < targets.size() && found.size() < maxCount; ++i)
        if (values[i] == extreme) found.push_back(targets[i]);
    return found;
}

struct CombineTargetsInputs {
    InputTargets Targets1, Targets2;
    Input<LogicalOperator> Operator;
};
BOOST_DESCRIBE_STRUCT(CombineTargetsInputs, (), (Targets1, Targets2, Operator))

/// `Not` is the symmetric difference.
static CombatantList Combine(NodeContext&, const CombineTargetsInputs& in) {
    const auto first = in.Targets1.All(), second = in.Targets2.All();
    const LogicalOperator logic = in.Operator;
    CombatantList combined;
    // Or keeps the whole first list, And keeps the members also found in the second, and Not keeps
    // those missing from it. For {A, B} and {B, C} this pass gives A, B for Or, B for And, and A
    // for Not. Duplicates within a list are kept.
    for (auto* target : first)
        if (logic == LogicalOperator::Or || (IndexOf(second, target) >= 0) == (logic == LogicalOperator::And))
            combined.push_back(target);
    if (logic == LogicalOperator::And) return combined;
    // Or and Not both still need the combatants found only in the second list; in the example that
    // adds C, giving A, B, C and A, C.
    for (auto* target : second)
        if (IndexOf(first, target) < 0) combined.push_back(target);
    return combined;
}

// No input is added, but the separate type gives the node its own InputsName, which appears in
// read errors.
struct CountTargetsInputs : TargetingInputs {};
BOOST_DESCRIBE_STRUCT(CountTargetsInputs, (TargetingInputs), ())

static int Count(NodeContext&, const CountTargetsInputs& in) { return int(in.Targets.All().size()); }

struct RandomTargetsInputs : TargetingInputs {
    Input<int> MaxCount = 1;
    Input<RandomCondition> Condition;
};
BOOST_DESCRIBE_STRUCT(RandomTargetsInputs, (TargetingInputs), (MaxCount, Condition))

static CombatantList PickAtRandom(NodeContext& context, const RandomTargetsInputs& in) {
    static constexpr int maxPicks = 1000; // guards against mistakes in game data
    const int maxCount = in.MaxCount;
    const RandomCondition condition = in.Condition;
    // The limit applies only when duplicates are allowed, since the number of picks is then not
    // bounded by the number of targets. Exactly 1000 is still accepted, and 1001 throws.
    if (maxCount > maxPicks && condition == RandomCondition::AllowDuplicates)
        throw ExecutionException("A node can't pick " + std::to_string(maxCount) + " targets.");
    return ListRandomizer(*context.State.Random).GetRandom(in.Targets.All(), maxCount, condition);
}

std::span<const NodeKind> TargetingNodes() {
    static constexpr NodeKind kinds[] = {
        Node<GetTargets>("Targets"),     Node<FilterTargets>("TargetsFilter"), Node<FindExtreme>("TargetExtreme"),
        Node<Combine>("CombineTargets"), Node<Count>("CountTargets"),          Node<PickAtRandom>("RandomTargets"),
    };
    return kinds;
}

} // namespace Korvane::Combat
