#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Binds what the dungeon info, auto battle and daily limit reset dialogs need.
void InstallDungeonInfo(Common::Container& container);
/// Registers their components for content.
void RegisterDungeonInfo();

} // namespace Korvane::Client
