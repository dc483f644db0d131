#pragma once

namespace Common {
class Container;
}

/// Installers for the hub's services.
namespace Korvane::Client {

void InstallLeaderboards(Common::Container& container);
void InstallEvents(Common::Container& container);
void InstallDailyQuests(Common::Container& container);
void InstallSettingsDialog(Common::Container& container);
void InstallResourceRefill(Common::Container& container);
void InstallGachaScreen(Common::Container& container);
void InstallGoodbyeMessage(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterMain();

} // namespace Korvane::Client
