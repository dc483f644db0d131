#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallHeroes(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterHeroes();
void RegisterHeroPanels();

} // namespace Korvane::Client
