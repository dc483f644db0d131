#pragma once

namespace Korvane::Client {

/// Registers the components and asset types of the leaderboard's dialogs.
void RegisterLeaderboards();

} // namespace Korvane::Client
