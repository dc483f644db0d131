#pragma once
#include "client/combat/results/CachedStatusEffect.h"
#include <functional>

namespace Korvane::Client {
class CharacterPresentation;

/// Brings the status effects that the combatants show in line with snapshots of them.
struct VisualStatusEffectUpdater {
    using CharacterStatusEffectUpdateDelegate =
        std::function<void(CharacterPresentation& target, const std::string& effectAssetsId, int remainingDuration)>;

    /// Removes the effects that have ended, and calls `show` for the others.
    static void Update(const CachedStatusEffects& statusEffects, const CharacterStatusEffectUpdateDelegate& show);
    /// Removes what the snapshot's combatants show but no longer have. The engine doesn't report every end: an effect
    /// may run out between two results, or be renewed under another asset id. Effects whose icons had no room get it.
    static void RemoveEnded(const StatusEffectsSnapshot& snapshot);
};

} // namespace Korvane::Client
