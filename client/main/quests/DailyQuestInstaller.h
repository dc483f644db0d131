#pragma once

namespace Korvane::Client {

/// Registers the components of the quest button and the quest dialog.
void RegisterDailyQuests();

} // namespace Korvane::Client
