#pragma once

namespace Common {
class Container;
}

/// The services around the player's heroes and what they own.
namespace Korvane::Client {

void InstallPlayerProfile(Common::Container& container);
void InstallResources(Common::Container& container);
void InstallResourceRecharger(Common::Container& container);
void InstallCharacters(Common::Container& container);
void InstallLootTables(Common::Container& container);

} // namespace Korvane::Client
