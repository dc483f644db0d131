#pragma once
#include "common/numbers/FixedPoint.h"
#include <string>

namespace Korvane::Client {
using Common::FixedPoint;

/// What a fighter looks like, and how it is.
struct CharacterViewModel {
    FixedPoint HitPoints, CurrentHitPoints;
    std::string AssetsId;
    /// Loses a quarter of what it started with.
    void RefreshHealth();
};

struct CharacterViewModelFactory {
    static constexpr int CharacterStartingHealth = 100;
    static CharacterViewModel Create(std::string assetsId);
};

} // namespace Korvane::Client
