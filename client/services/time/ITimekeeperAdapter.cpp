#include "client/services/time/ITimekeeperAdapter.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

GlobalClock& TimekeeperAdapter::GetClock(const std::string& id) { return _timekeeper.Clock(VerifyNotEmpty(id, "id")); }

} // namespace Korvane::Client
