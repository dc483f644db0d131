#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
class ITinyMessengerService;

/// Shows the connection failure on the loading screen. The task never completes: the app must be restarted.
Common::Task<> GiveUpConnecting(ITinyMessengerService& messenger);

} // namespace Korvane::Client
