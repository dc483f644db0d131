#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallStore(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterStore();

} // namespace Korvane::Client
