#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "client/services/gates/FeatureGates.h"
#include "common/lists/OrderedMap.h"

namespace Korvane::Client {
class IDateTimeService;
class IPlayerProfileService;
class IVantorService;

/// A gate's state for the player. Both values raise their change event whenever the player's level changes.
struct FeatureGateModel {
    FeatureGate Blueprint;
    ObservableValue<FeatureGateState> State;
    ObservableValue<int> LevelsRemaining; // 0 or less once the level is reached
};

class FeatureGateService {
public:
    FeatureGateService(const FeatureGateRepository& gates, IPlayerProfileService& profile,
                       const IDateTimeService& clock, const IVantorService& platform)
        : _gates(gates), _profile(profile), _clock(clock), _platform(platform) {}

    /// Needs the player's profile and the platform's configuration.
    void Initialize();
    /// Null for an empty id. Throws a KeyNotFoundException for an unknown one.
    FeatureGateModel* Get(const std::string& id);

private:
    FeatureGateState StateOf(const FeatureGate& gate) const;
    int LevelsRemaining(const FeatureGate& gate) const;

    const FeatureGateRepository& _gates;
    IPlayerProfileService& _profile;
    const IDateTimeService& _clock;
    const IVantorService& _platform;
    Subscription _profileChanged;
    OrderedMap<std::string, std::unique_ptr<FeatureGateModel>> _models;
};

} // namespace Korvane::Client
