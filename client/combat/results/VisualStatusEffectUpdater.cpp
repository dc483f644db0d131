#include "client/combat/results/VisualStatusEffectUpdater.h"
#include "client/combat/characters/CharacterPresentation.h"

namespace Korvane::Client {

void VisualStatusEffectUpdater::Update(const CachedStatusEffects& statusEffects,
                                       const CharacterStatusEffectUpdateDelegate& show) {
    for (const auto& effect : statusEffects) {
        auto& target = GetPresentation(*effect.Target);
        effect.HasEnded() ? target.RemoveBuff(effect.AssetsId)
                          : show(target, effect.AssetsId, effect.RemainingDuration());
    }
}

void VisualStatusEffectUpdater::RemoveEnded(const StatusEffectsSnapshot& snapshot) {
    for (const auto* combatant : snapshot.Combatants)
        if (auto* presentation = FindPresentation(*combatant))
            for (const auto& assetsId : auto(presentation->Buffs()))
                if (!snapshot.Has(*combatant, assetsId)) presentation->RemoveBuff(assetsId);
    for (const auto& effect : snapshot.Effects)
        if (auto* presentation = FindPresentation(*effect.Target))
            if (presentation->Buffs().contains(effect.AssetsId))
                presentation->ShowBuff(effect.AssetsId, effect.RemainingDuration());
}

} // namespace Korvane::Client
