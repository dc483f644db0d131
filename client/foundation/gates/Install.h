#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallFeatureGates(Common::Container& container);
void RegisterFeatureGates(); // what content may name

} // namespace Korvane::Client
