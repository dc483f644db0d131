#pragma once
#include "common/json/Describe.h"
#include <string>

namespace Korvane::Model {
using namespace Common;

enum class FeatureGateState { ComingSoon, Locked, Unlocked };
DESCRIBE_ENUM(FeatureGateState, ComingSoon, Locked, Unlocked)

/// A gate state forced by the remote configuration.
struct FeatureGateOverride {
    std::string Id;
    FeatureGateState State{};
};
BOOST_DESCRIBE_STRUCT(FeatureGateOverride, (), (Id, State))

} // namespace Korvane::Model
