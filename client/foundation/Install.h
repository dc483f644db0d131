#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Object pools, messenger, input, scenes, colours and the handler of network errors.
void InstallCommons(Common::Container& container);
void InstallDateTimeService(Common::Container& container);
void InstallInternetConnectionService(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterFoundation();
void RegisterScreens(); // called by RegisterFoundation

} // namespace Korvane::Client
