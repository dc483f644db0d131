#pragma once
#include "common/json/Describe.h"
#include <string>

namespace Korvane::Client {

/// The analytics event of switching automatic play on or off.
struct AutoPlayToggleEvent {
    std::string LevelId, LevelType;
    bool Value = false;
};
BOOST_DESCRIBE_STRUCT(AutoPlayToggleEvent, (), (LevelId, LevelType, Value))

} // namespace Korvane::Client
