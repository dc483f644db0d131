#include "client/combat/results/StatusEffectResultHandler.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/foundation/tasks/ITaskDelayer.h"
#include "client/foundation/text/Presentation.h"

namespace Korvane::Client {

void RemoveEndedBuffs(const StatusEffectsSnapshot& snapshot) {
    for (const auto* combatant : snapshot.Combatants)
        if (auto* presentation = FindPresentation(*combatant))
            for (const auto& assetsId : auto(presentation->Buffs()))
                if (!snapshot.Has(*combatant, assetsId)) presentation->RemoveBuff(assetsId);
}

Task<> StatusEffectResultHandler::UpdateCombatantsAsync(std::shared_ptr<const AbilityResult> abilityResult,
                                                        CachedStatusEffects statusEffects) {
    constexpr float SecondsPerHit = 0.35f;
    for (const auto& effect : abilityResult->StatusEffectsModified) {
        auto& target = GetPresentation(*effect.Target);
        effect.HasEnded() ? target.RemoveBuff(effect.AssetsId) : target.ShowAbilityText(effect.AssetsId);
    }
    for (const auto& effect : statusEffects) {
        auto& target = GetPresentation(*effect.Target);
        effect.HasEnded() ? target.RemoveBuff(effect.AssetsId)
                          : target.ShowBuff(effect.AssetsId, effect.RemainingDuration());
    }
    for (const auto& change : abilityResult->HealthModifications) {
        auto& target = GetPresentation(*change->Target);
        target.ShowAbilityText(ToPresentation(change->AmountModified), change->EffectController);
        target.SetHealth(double(change->CurrentValue), true);
        if (!change->IsTargetAlive && change->Target->IsDead()) target.PlayDeathAnimation();
        co_await _taskDelayer.WaitForAsync(SecondsPerHit);
    }
}

} // namespace Korvane::Client
