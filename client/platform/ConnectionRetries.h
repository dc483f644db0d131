#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
class ITinyMessengerService;

/// Tells the player that there is no connection, and never ends: only a new start helps.
Common::Task<> GiveUpConnecting(ITinyMessengerService& messenger);

} // namespace Korvane::Client
