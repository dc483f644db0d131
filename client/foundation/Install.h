#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallFoundation(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterFoundation();
void RegisterScreens(); // called by RegisterFoundation

} // namespace Korvane::Client
