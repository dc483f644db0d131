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

/// Equips battles with the settings of the mode. They are read when they are first needed, on any thread, and then
/// kept.
class CombatControllerFactory {
public:
    explicit CombatControllerFactory(const IReadOnlyConfigHandler& configHandler) : _configHandler(configHandler) {}

    const HybridCombatConfig& Config() const;
    /// Throws an ArgumentNullException when the settings don't say how cards are drawn.
    Hybrid::HandSizeCalculator HandSizeCalculator() const;
    std::unique_ptr<CombatController<HybridMode>> Create(CombatState& state, CardEvents& events) const;

private:
    const IReadOnlyConfigHandler& _configHandler;
    mutable std::once_flag _read;
    mutable std::shared_ptr<const HybridCombatConfig> _config;
};

} // namespace Korvane::Combat::Hybrid
