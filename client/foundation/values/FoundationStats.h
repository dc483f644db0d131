#pragma once
#include <boost/describe.hpp>

namespace Korvane::Client {

/// A character's six base stats, as plain numbers for authored content. Not used by the app.
struct FoundationStats {
    float Power = 0, Spirit = 0, Defense = 0;
    int Speed = 0;
    float HitPoints = 0, Critical = 0;
};
BOOST_DESCRIBE_STRUCT(FoundationStats, (), (Power, Spirit, Defense, Speed, HitPoints, Critical))

} // namespace Korvane::Client
