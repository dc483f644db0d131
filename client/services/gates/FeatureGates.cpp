#include "client/services/gates/FeatureGates.h"
#include <limits>

namespace Korvane::Client {

FeatureGate FeatureGateRepository::Get(const std::string& id) const {
    const auto found = std::ranges::find(_featureGates, id, &FeatureGate::Id);
    return found != _featureGates.end() ? *found
                                        : FeatureGate{.Id = id, .PlayerLevel = std::numeric_limits<int>::max()};
}

} // namespace Korvane::Client
