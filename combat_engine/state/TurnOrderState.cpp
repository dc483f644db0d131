#include "combat_engine/state/TurnOrderState.h"
#include "common/errors/Errors.h"
#include "common/lists/Lists.h"

namespace Korvane::Combat {

static CombatantList GetSide(const CombatantList& combatants, const CombatantState& actor, bool allies) {
    return Filter(combatants, [&](const auto& other) { return (other.Type == actor.Type) == allies; });
}

static CombatantState& GetSingle(const CombatantList& combatants, const char* side) {
    if (combatants.size() != 1)
        throw InvalidOperationException("Exactly one " + std::string(side) + " must be selected.");
    return *combatants[0];
}

bool TurnOrderState::MoveNext() {
    _randomAliveAlly = _randomDeadAlly = _randomAliveEnemy = nullptr;
    return ++Position < int(Combatants.size());
}

CombatantState& TurnOrderState::GetCurrentCombatant() const {
    if (!CurrentCombatant) throw NullReferenceException("There is no current combatant.");
    return *CurrentCombatant;
}

CombatantList TurnOrderState::GetAlliesOf(const CombatantState& combatant) const {
    return GetSide(Combatants, combatant, true);
}
CombatantList TurnOrderState::GetEnemiesOf(const CombatantState& combatant) const {
    return GetSide(Combatants, combatant, false);
}

CombatantState& TurnOrderState::GetSelectedAlly() const {
    return GetSingle(GetSide(SelectedCombatants, GetCurrentCombatant(), true), "ally");
}
CombatantState& TurnOrderState::GetSelectedEnemy() const {
    return GetSingle(GetSide(SelectedCombatants, GetCurrentCombatant(), false), "enemy");
}

CombatantState* TurnOrderState::GetCombatant(const Guid& id) const {
    return FindOrNull(Combatants, id, [](const auto* fighter) { return fighter->Combatant->Id; });
}

CombatantState& TurnOrderState::GetCombatantByTurnOrder(int index) const {
    const auto counted =
        Filter(Combatants, [&](const auto& fighter) { return fighter.IsAlive() || &fighter == CurrentCombatant; });
    const auto current = std::ranges::find(counted, CurrentCombatant);
    if (current == counted.end()) throw IndexOutOfRangeException("The current combatant is not in the turn order.");
    return *counted[std::size_t(index + (current - counted.begin())) % counted.size()];
}

bool TurnOrderState::IsTargetable(const CombatantState& combatant) const {
    if (combatant.Type == GetCurrentCombatant().Type) return true;
    const auto precedes = [&](const CombatantState* other) {
        return other->Type == combatant.Type && other->IsAlive() &&
               other->CurrentStats.GetTargetConstraint() > combatant.CurrentStats.GetTargetConstraint();
    };
    return combatant.IsAlive() && std::ranges::none_of(Combatants, precedes);
}

void TurnOrderState::SelectCombatants(const std::optional<TargetIds>& ids) {
    if (!ids) return;
    SelectedCombatants = Filter(Combatants, [&](const auto& combatant) {
        return std::ranges::count(*ids, combatant.Combatant->Id) > 0 && IsTargetable(combatant);
    });
}

CombatantState* TurnOrderState::GetRandom(CombatantState*& pickOfTurn, CombatantList candidates, bool randomPerTurn) {
    if (randomPerTurn && pickOfTurn) return pickOfTurn;
    if (candidates.empty()) throw ArgumentOutOfRangeException("index", "There is nobody to choose from.");
    auto* const pick = candidates[std::size_t(Random->Next(0, int(candidates.size())))];
    if (randomPerTurn) pickOfTurn = pick;
    return pick;
}

CombatantList TurnOrderState::GetTargets(Target target, bool randomPerTurn) {
    switch (target) {
    case Target::Self:
        return {&GetCurrentCombatant()};
    case Target::SelectedEnemy:
        return {&GetSelectedEnemy()};
    case Target::SelectedAlly:
        return {&GetSelectedAlly()};
    case Target::AllEnemies:
        return GetEnemies();
    case Target::AllAllies:
        return GetAllies();
    case Target::RandomAliveEnemy:
        return {GetRandom(_randomAliveEnemy, GetAllAlive(GetEnemies()), randomPerTurn)};
    case Target::RandomDeadAlly:
        return {GetRandom(_randomDeadAlly, GetAllDead(GetAllies()), randomPerTurn)};
    case Target::RandomAliveAlly:
        return {GetRandom(_randomAliveAlly, GetAllAlive(GetAllies()), randomPerTurn)};
    default:
        return Combatants;
    }
}

} // namespace Korvane::Combat
