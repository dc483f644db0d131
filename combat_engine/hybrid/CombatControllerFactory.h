#pragma once
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include <mutex>

namespace Common {
class IReadOnlyConfigHandler;
}
namespace Korvane::Combat {
class HybridMode;
template <class Mode> class CombatController;
} // namespace Korvane::Combat

namespace Korvane::Combat::Hybrid {

struct CardEvents;

/// Creates Hybrid combat controllers. The config is loaded lazily, on any thread, and cached.
class CombatControllerFactory {
public:
    explicit CombatControllerFactory(const IReadOnlyConfigHandler& configHandler) : _configHandler(configHandler) {}

    const HybridCombatConfig& Config() const;
    /// Throws an ArgumentException when the config's CardDrawSettings are missing or absurd.
    Hybrid::HandSizeCalculator HandSizeCalculator() const;
    std::unique_ptr<CombatController<HybridMode>> Create(CombatState& state, CardEvents& events) const;

private:
    const IReadOnlyConfigHandler& _configHandler;
    mutable std::once_flag _read;
    mutable std::shared_ptr<const HybridCombatConfig> _config;
};

} // namespace Korvane::Combat::Hybrid
