#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallEvents(Common::Container& container);
/// Registers the components and asset types of the event screens.
void RegisterEvents();

} // namespace Korvane::Client
