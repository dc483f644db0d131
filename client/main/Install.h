#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallMain(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterMain();

} // namespace Korvane::Client
