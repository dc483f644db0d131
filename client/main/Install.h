#pragma once

namespace Common {
class Container;
}

/// The services behind the hub: events, leaderboards and daily quests.
namespace Korvane::Client {

void InstallLeaderboards(Common::Container& container);
void InstallEvents(Common::Container& container);
void InstallDailyQuests(Common::Container& container);

} // namespace Korvane::Client
