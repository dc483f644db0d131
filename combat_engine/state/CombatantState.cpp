#include "combat_engine/state/CombatantState.h"
#include "common/errors/Errors.h"

namespace Korvane::Combat {

void StatusEffectState::Initialize(std::string_view controller, CombatantState* target, CombatantState* origin,
                                   int duration, std::optional<AbilityBehaviour> behaviour) {
    Controller = controller;
    Target = target;
    Origin = origin;
    Duration = duration;
    Behaviour = behaviour;
    CurrentDuration = CompletedTurns = 0;
    IsRemoved = IsCritical = IsImmune = false;
}

void StatusEffectState::Remove() {
    if (std::exchange(IsRemoved, true)) return;
    Target->OnEffectAction(*this);
}

CombatantState::CombatantState(StatsState stats, std::shared_ptr<const Model::Combatant> combatant,
                               std::shared_ptr<const Model::Character> character,
                               std::optional<AbilityState> landingAbility, std::vector<AbilityState> activeAbilities,
                               std::vector<AbilityState> passiveAbilities, CombatantType type)
    : Combatant(std::move(combatant)), Character(std::move(character)), CurrentStats(std::move(stats)), Type(type),
      LandingAbility(std::move(landingAbility)), ActiveAbilities(std::move(activeAbilities)),
      PassiveAbilities(std::move(passiveAbilities)) {}

bool CombatantState::IsImmuneToExhaustion() const {
    return CurrentStats.GetExhaustion() == Exhaustion::ImmuneToExhaustion || IsNpcType(NpcType::RaidBoss);
}
bool CombatantState::IsHeroRole(HeroRole role) const {
    return Character->HeroAttributes && Character->HeroAttributes->Role == role;
}
bool CombatantState::IsHeroRarity(HeroRarity rarity) const {
    return Character->HeroAttributes && Character->HeroAttributes->Rarity == rarity;
}
bool CombatantState::IsNpcType(NpcType type) const {
    return Character->NpcAttributes && Character->NpcAttributes->Type == type;
}

void CombatantState::OnEffectAction(StatusEffectState& effect) {
    if (_effectChanged) _effectChanged({effect});
}

StatusEffectState* CombatantState::FindStatusEffect(const std::type_info& type) const {
    StatusEffectState* found = nullptr;
    // A program has one type_info for each type, and `==` would compare the names of unequal ones.
    for (const auto& each : StatusEffects)
        if (auto& effect = *each; &typeid(effect) == &type && std::exchange(found, &effect))
            throw InvalidOperationException("Combatant with id " + Combatant->Id.ToString() +
                                            " has several status effects of one type.");
    return found;
}

AbilityState& CombatantState::GetAbility(const Guid& abilityId) {
    for (auto* abilities : {&ActiveAbilities, &PassiveAbilities}) {
        AbilityState* found = nullptr;
        for (auto& ability : *abilities)
            if (ability.Ability->Id == abilityId && std::exchange(found, &ability))
                throw InvalidOperationException("Combatant with id " + Combatant->Id.ToString() +
                                                " has several abilities with id " + abilityId.ToString() + ".");
        if (found) return *found;
    }
    if (LandingAbility && LandingAbility->Ability->Id == abilityId) return *LandingAbility;
    throw ArgumentException("Combatant with id " + Combatant->Id.ToString() + " does not have ability with id " +
                            abilityId.ToString() + ".");
}

AbilityState& CombatantState::GetAbility(const Model::Ability& record) {
    const auto active =
        std::ranges::find(ActiveAbilities, &record, [](const auto& state) { return state.Ability.get(); });
    return active == ActiveAbilities.end() ? GetAbility(record.Id) : *active;
}

CombatantList GetTargetable(const CombatantList& combatants) {
    CombatantList targetable;
    auto strongest = TargetConstraint::MustNotBeTargeted;
    for (auto* fighter : combatants) {
        const auto constraint = fighter->CurrentStats.GetTargetConstraint();
        if (constraint < strongest || fighter->IsDead()) continue;
        if (constraint > strongest) targetable.clear();
        strongest = constraint;
        targetable.push_back(fighter);
    }
    return targetable;
}

} // namespace Korvane::Combat
