#include "client/platform/adapters/IErasureAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/platform/vantor/PlatformClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

Task<bool> ErasureAdapter::HandleEraser(std::string locale) {
    Vantor::ErasureDialog dialog(_platform, locale);
    try {
        co_await dialog.Initialize();
        co_return true;
    } catch (const Vantor::Error& error) {
        Log::Instance().Error(
            fmt::format("[VantorService] failed to initialise ErasureDialog: {} - {}", error.Reason, error.what()));
        co_return false;
    }
}

} // namespace Korvane::Client
