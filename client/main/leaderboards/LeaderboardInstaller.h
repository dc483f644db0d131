#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallLeaderboards(Common::Container& container);
/// Registers the components and asset types of the leaderboard's dialogs.
void RegisterLeaderboards();

} // namespace Korvane::Client
