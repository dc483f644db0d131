#include "client/combat/cards/CardLockEffectHandler.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/results/CachedStatusEffect.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

void CardLockEffectHandler::ApplyCardLocks(const StatusEffectsSnapshot& statusEffects) const {
    static constexpr std::string_view LockingEffects[] = {"Stun", "Silence", "Sleep"};
    for (const auto* hero : Filter(statusEffects.Combatants, &Combat::CombatantState::IsPlayer)) {
        const auto stands = [&](std::string_view assetsId) { return statusEffects.Has(*hero, assetsId); };
        const bool hasFallen = std::ranges::count(statusEffects.Fallen, hero) > 0;
        _cardSubDirector.SetLocked(*hero, hasFallen || std::ranges::any_of(LockingEffects, stands));
    }
}

} // namespace Korvane::Client
