#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallTutorial(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterTutorial();

} // namespace Korvane::Client
