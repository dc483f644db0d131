#include "combat_engine/classic/ClassicMode.h"
#include "combat_engine/abilities/AbilityGraph.h"
#include "common/checks/Checks.h"
#include "common/lists/OddEvenSorter.h"

namespace Korvane::Combat {

bool Classic::IsOffered(const AbilityState& ability) { return ability.IsReady() && !ability.Graph->NeedsCards; }

void ClassicMode::StartWave() {
    _order.Reset();
    const auto speed = [](const CombatantState* combatant) { return combatant->CurrentStats.Get(Stat::Speed); };
    std::ranges::stable_sort(_order.Combatants, std::greater(), speed);

    // On equal speed, players and enemies alternate.
    const OddEvenSorter<CombatantState*, CombatantType> sorter([](const auto* combatant) { return combatant->Type; },
                                                               CombatantType::Player, CombatantType::Npc);
    for (auto group = _order.Combatants.begin(); group != _order.Combatants.end();) {
        const auto end = std::find_if(group, _order.Combatants.end(),
                                      [&](const auto* combatant) { return speed(combatant) != speed(*group); });
        sorter.Sort(std::ranges::subrange(group, end));
        group = end;
    }
}

CombatantState* ClassicMode::NextAlive() {
    while (_order.MoveNext())
        if (auto* next = _order.Combatants[std::size_t(_order.Position)]; next->IsAlive()) return next;
    return nullptr;
}

void ClassicMode::PrepareTurn() {
    auto* next = NextAlive();
    if (!next) {
        _order.Reset();
        next = NextAlive();
    }
    _order.CurrentCombatant = next;
}

CombatantList ClassicMode::ActingCombatants() const {
    return _order.CurrentCombatant ? CombatantList{_order.CurrentCombatant} : CombatantList();
}

bool ClassicMode::CanAct() const {
    const auto* combatant = _order.CurrentCombatant;
    return combatant && !combatant->IsDeadOrExhausted() &&
           std::ranges::any_of(combatant->ActiveAbilities, Classic::IsOffered);
}

std::optional<AbilityUse> ClassicMode::StartAction(const CombatAction& action) const {
    auto& ability = _order.CurrentCombatant->GetAbility(VerifyNotEmpty(action.AbilityId, "AbilityId"));
    ability.VerifyReady();
    return AbilityUse{ability};
}

} // namespace Korvane::Combat
