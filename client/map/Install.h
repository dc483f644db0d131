#pragma once

namespace Common {
class Container;
}

/// The services behind the map of islands.
namespace Korvane::Client {

void InstallLabyrinth(Common::Container& container);
void InstallIslands(Common::Container& container);
void InstallDungeons(Common::Container& container);
void InstallDungeonStoryDialogs(Common::Container& container);
void RegisterMap(); // what content may name

} // namespace Korvane::Client
