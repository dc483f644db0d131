#pragma once

namespace Common {
class Container;
}

/// Installers for the map's services.
namespace Korvane::Client {

void InstallDungeonStoryDialogs(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterMap();

} // namespace Korvane::Client
