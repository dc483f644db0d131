#pragma once
#include "common/numbers/DateTime.h"
#include <string>

namespace Korvane::Client {

/// Asks a time server, "host" or "host:port", by SNTP. Blocks until it answers. Throws a ConnectionException when the
/// answer is no time, and a TimeoutException when there is none.
Common::DateTime ReadNetworkTime(const std::string& server, Common::TimeSpan timeout = std::chrono::seconds(3));

} // namespace Korvane::Client
