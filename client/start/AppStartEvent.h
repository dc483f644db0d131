#pragma once
#include "common/json/Describe.h"
#include <cstdint>

namespace Korvane::Client {

/// The analytics event of a successful sign-in.
struct AppStartEvent {
    int LoginAttempt = 0;
    std::int64_t LoginTimeTaken = 0; // in milliseconds
};
BOOST_DESCRIBE_STRUCT(AppStartEvent, (), (LoginAttempt, LoginTimeTaken))

} // namespace Korvane::Client
