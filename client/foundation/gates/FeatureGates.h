#pragma once
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include "engine/assets/Asset.h"
#include <algorithm>

namespace Korvane::Client {
using namespace Common;

enum class FeatureGateState { ComingSoon, Locked, Unlocked };
DESCRIBE_ENUM(FeatureGateState, ComingSoon, Locked, Unlocked)

/// When a feature of the game opens.
struct FeatureGate {
    std::string Id, Name;
    int PlayerLevel = 0;
    std::optional<DateTime> AvailabilityDate; // UTC; coming soon before it
    std::string AssetsId;
};
BOOST_DESCRIBE_STRUCT(FeatureGate, (), (Id, Name, PlayerLevel, AvailabilityDate, AssetsId))

/// "Settings/FeatureGateSettings". The gates are in the order in which they open.
struct FeatureGateRepository : Engine::Asset {
    std::vector<FeatureGate> FeatureGates;
    void Loaded() override { std::ranges::stable_sort(FeatureGates, {}, &FeatureGate::PlayerLevel); }
    /// A gate that never opens when the settings don't know it.
    FeatureGate Get(const std::string& id) const;
    BOOST_DESCRIBE_CLASS(FeatureGateRepository, (Engine::Asset), (FeatureGates), (), ())
};

/// A gate that the platform's configuration holds in one state.
struct FeatureGateOverride {
    std::string Id;
    FeatureGateState State{};
};
BOOST_DESCRIBE_STRUCT(FeatureGateOverride, (), (Id, State))

} // namespace Korvane::Client
