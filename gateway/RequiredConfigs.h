#pragma once
#include <memory>
#include <vector>

namespace Common {
struct ConfigItem;
}

namespace Korvane::Gateway {

/// Throws a FormatException if a configuration document is malformed, or if one without which the game can't be played
/// is missing or empty.
void VerifyConfigs(const std::vector<std::shared_ptr<const Common::ConfigItem>>& items);

} // namespace Korvane::Gateway
