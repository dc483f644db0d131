#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallMap(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterMap();

} // namespace Korvane::Client
