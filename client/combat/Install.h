#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallCombat(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterCombat();

} // namespace Korvane::Client
