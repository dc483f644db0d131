#include "client/foundation/log/ILog.h"
#include "client/platform/adapters/IErasureAdapter.h"

namespace Korvane::Client {

Task<bool> ErasureAdapter::HandleEraser(std::string) {
    Log::Instance().Error(
        "[VantorService] failed to initialise ErasureDialog: OtherError - Not supported on this platform");
    co_return false;
}

} // namespace Korvane::Client
