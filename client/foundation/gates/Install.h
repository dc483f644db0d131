#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallFeatureGates(Common::Container& container);

} // namespace Korvane::Client
