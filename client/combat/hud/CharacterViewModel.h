#pragma once
#include "common/numbers/FixedPoint.h"
#include <string>

namespace Korvane::Client {
using Common::FixedPoint;

/// A combatant's asset id and health. Not used by the app, whose HUD reads the `CombatantState`.
struct CharacterViewModel {
    FixedPoint HitPoints, CurrentHitPoints;
    std::string AssetsId;
    /// Subtracts a quarter of the starting health.
    void RefreshHealth();
};

struct CharacterViewModelFactory {
    static constexpr int CharacterStartingHealth = 100;
    static CharacterViewModel Create(std::string assetsId);
};

} // namespace Korvane::Client
