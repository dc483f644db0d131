#pragma once
#include "combat_engine/state/AbilityState.h"
#include "combat_engine/state/StatsState.h"
#include "combat_engine/state/StatusEffectState.h"
#include "common/lists/InlineList.h"
#include "model/heroes/Combatant.h"
#include <boost/container/small_vector.hpp>
#include <ranges>
#include <typeinfo>

namespace Korvane::Combat {

/// A combatant in a battle. Its address is stable once the combat state is created.
class CombatantState : public StateBase {
public:
    using EffectAction = std::function<void(const StatusEffectEventArgs&)>;

    CombatantState(StatsState stats, std::shared_ptr<const Model::Combatant> combatant,
                   std::shared_ptr<const Model::Character> character, std::optional<AbilityState> landingAbility,
                   std::vector<AbilityState> activeAbilities, std::vector<AbilityState> passiveAbilities,
                   CombatantType type);

    std::shared_ptr<const Model::Combatant> Combatant; // its id is the fighter's in this battle
    std::shared_ptr<const Model::Character> Character;
    StatsState CurrentStats;
    CombatantType Type;
    std::optional<AbilityState> LandingAbility;
    std::vector<AbilityState> ActiveAbilities, PassiveAbilities;
    AbilityState* CurrentAbility = nullptr;
    int UltimateCharge = 0; // Hybrid mode only
    /// In order of first application. Entries are never erased.
    boost::container::small_vector<std::unique_ptr<StatusEffectState>, 8> StatusEffects;

    FixedPoint Health() const { return CurrentStats.Get(Stat::Health); }
    FixedPoint HealthAsPercentage() const { return Health() / CurrentStats.InitialStats.Health; }
    bool IsDead() const { return Health() <= 0; }
    bool IsAlive() const { return !IsDead(); }
    bool IsStealthed() const { return CurrentStats.GetTargetConstraint() == TargetConstraint::MustNotBeTargeted; }
    bool IsTaunted() const { return CurrentStats.GetTargetConstraint() == TargetConstraint::MustBeTargeted; }
    bool IsSleeping() const { return CurrentStats.GetExhaustion() == Exhaustion::Sleeping; }
    bool IsStunned() const { return CurrentStats.GetExhaustion() == Exhaustion::Stunned; }
    bool IsExhausted() const { return IsSleeping() || IsStunned(); }
    /// Always true for raid bosses.
    bool IsImmuneToExhaustion() const;
    bool IsDeadOrExhausted() const { return IsDead() || IsExhausted(); }
    bool CanUse(const AbilityState& ability) const { return !IsDeadOrExhausted() && ability.IsReady(); }
    bool IsNpc() const { return Type == CombatantType::Npc; }
    bool IsPlayer() const { return Type == CombatantType::Player; }
    bool IsRace(CharacterRace race) const { return Character->Race == race; }
    /// The fighter's own colour, which may differ from its character's.
    bool IsColor(CharacterColor color) const { return Combatant->Color == color; }
    bool IsHeroRole(HeroRole role) const;
    bool IsHeroRarity(HeroRarity rarity) const;
    bool IsNpcType(NpcType type) const;

    /// The one effect of exactly this type, or null. Throws an InvalidOperationException if there are several.
    template <class T> T* GetStatusEffect() const {
        return _effectKinds & KindBit<T> ? static_cast<T*>(FindStatusEffect(typeid(T))) : nullptr;
    }
    /// Every effect of this type or of one derived from it, in list order.
    template <class T> std::vector<T*> GetStatusEffects() const {
        std::vector<T*> effects;
        for (const auto& effect : StatusEffects)
            if (auto* found = dynamic_cast<T*>(effect.get())) effects.push_back(found);
        return effects;
    }
    /// The caller must initialize a newly created effect.
    template <class T> T& GetOrCreateStatusEffect() {
        if (auto* found = GetStatusEffect<T>()) return *found;
        _effectKinds |= KindBit<T>;
        return static_cast<T&>(*StatusEffects.emplace_back(std::make_unique<T>()));
    }
    /// Reports that an effect on this fighter has changed.
    void OnEffectAction(StatusEffectState& effect);
    void SetStatusEffectAction(EffectAction changed) { _effectChanged = std::move(changed); }

    /// By the id of its record. Throws an ArgumentException, or an InvalidOperationException if one list has it twice.
    AbilityState& GetAbility(const Guid& abilityId);
    AbilityState& GetAbility(const Model::Ability& record);

private:
    StatusEffectState* FindStatusEffect(const std::type_info& type) const;

    /// Kinds may share a bit, so it only rules out.
    template <class T> static inline const std::uint64_t KindBit = std::uint64_t(1) << (typeid(T).hash_code() % 64);
    std::uint64_t _effectKinds = 0; // that were ever created here

    EffectAction _effectChanged;
};

/// Combatants of one battle, stored inline for usual team sizes.
using CombatantList = InlineList<CombatantState*, 10>;

template <class Condition> CombatantList Filter(const CombatantList& combatants, Condition accepts) {
    CombatantList found;
    for (auto* combatant : combatants)
        if (std::invoke(accepts, std::as_const(*combatant))) found.push_back(combatant);
    return found;
}

inline CombatantList GetAllAlive(const CombatantList& combatants) {
    return Filter(combatants, &CombatantState::IsAlive);
}
inline CombatantList GetAllDead(const CombatantList& combatants) { return Filter(combatants, &CombatantState::IsDead); }

/// The living combatants that opponents may target: the taunting ones if any, else those not in stealth. If all are in
/// stealth, all are targetable.
CombatantList GetTargetable(const CombatantList& combatants);

} // namespace Korvane::Combat
