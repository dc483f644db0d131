#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallServices(Common::Container& container);
/// Needs `InstallNotifications`, and is for phones too.
void InstallEnergyNotifications(Common::Container& container);
/// Registers the asset types that content may name.
void RegisterServices();

} // namespace Korvane::Client
