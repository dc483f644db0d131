#include "client/combat/results/StatusEffectResultHandler.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/results/VisualStatusEffectUpdater.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/tasks/ITaskDelayer.h"
#include "client/foundation/text/Presentation.h"

namespace Korvane::Client {

Task<> StatusEffectResultHandler::UpdateCombatantsAsync(std::shared_ptr<const AbilityResult> abilityResult,
                                                        CachedStatusEffects statusEffects) {
    constexpr float SecondsPerHit = 0.35f;
    VisualStatusEffectUpdater::Update(
        abilityResult->StatusEffectsModified,
        [](auto& target, const auto& assetsId, int) { target.ShowAbilityText(assetsId); });
    VisualStatusEffectUpdater::Update(statusEffects, &CharacterPresentation::ShowBuff);
    for (const auto& change : abilityResult->HealthModifications) {
        if (change->Amount == 0) continue; // a shield has taken it, or nothing was left to heal
        auto& target = GetPresentation(*change->Target);
        target.ShowAbilityText(ToPresentation(change->Amount), change->EffectController);
        target.SetHealth(double(change->CurrentValue), true);
        AudioWrapper::Instance().PostEvent(change->Amount < 0 ? "Ability_Sting" : "Ability_Soothe");
        if (!change->IsTargetAlive && change->Target->IsDead()) target.PlayDeathAnimation();
        co_await _taskDelayer.WaitForAsync(SecondsPerHit);
    }
}

} // namespace Korvane::Client
