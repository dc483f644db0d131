#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallDailyQuests(Common::Container& container);
/// Registers the components of the quest button and the quest dialog.
void RegisterDailyQuests();

} // namespace Korvane::Client
