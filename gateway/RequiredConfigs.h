#pragma once
#include <memory>
#include <vector>

namespace Common {
struct ConfigItem;
}

namespace Korvane::Gateway {

/// Throws a FormatException if a configuration document that the client needs is missing, empty or malformed.
void VerifyConfigs(const std::vector<std::shared_ptr<const Common::ConfigItem>>& items);

} // namespace Korvane::Gateway
