#pragma once

namespace Common {
class Container;
}

/// Installers for the player's profile, resources, heroes and loot tables.
namespace Korvane::Client {

void InstallPlayerProfile(Common::Container& container);
void InstallResources(Common::Container& container);
void InstallResourceRecharger(Common::Container& container);
void InstallCharacters(Common::Container& container);
void InstallCharacterAssets(Common::Container& container);
void InstallLootTables(Common::Container& container);
void InstallHeroAnalytics(Common::Container& container);
/// Needs `InstallNotifications`, and is for phones too.
void InstallEnergyNotifications(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterHeroes();
void RegisterCharacterAssets();
void RegisterHeroPanels();

} // namespace Korvane::Client
