#pragma once
#include "client/foundation/Model.h"
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include "engine/assets/Asset.h"
#include "model/platform/FeatureGateOverride.h"
#include <algorithm>

namespace Korvane::Client {
using namespace Common;

/// The conditions that unlock a feature.
struct FeatureGate {
    std::string Id, Name;
    int PlayerLevel = 0;
    std::optional<DateTime> AvailabilityDate; // UTC; coming soon before it
    std::string AssetsId;
};
BOOST_DESCRIBE_STRUCT(FeatureGate, (), (Id, Name, PlayerLevel, AvailabilityDate, AssetsId))

/// "Settings/FeatureGateSettings". The gates are sorted by player level.
class FeatureGateRepository : public Engine::Asset {
public:
    explicit FeatureGateRepository(std::vector<FeatureGate> featureGates = {})
        : _featureGates(std::move(featureGates)) {}

    void Loaded() override { std::ranges::stable_sort(_featureGates, {}, &FeatureGate::PlayerLevel); }
    /// Returns a gate that never unlocks for an unknown id.
    FeatureGate Get(const std::string& id) const;
    const std::vector<FeatureGate>& GetAll() const { return _featureGates; }
    BOOST_DESCRIBE_CLASS(FeatureGateRepository, (Engine::Asset), (), (), (_featureGates))

private:
    std::vector<FeatureGate> _featureGates;
};

} // namespace Korvane::Client
