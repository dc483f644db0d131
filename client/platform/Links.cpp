#include "client/platform/Links.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/IVantorService.h"
#include "client/platform/VantorSettings.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

void OpenLink(const IVantorService& platform, const std::string& link) {
    const auto address = link.contains("://") ? link : platform.Settings().IdentityServerAddress + link;
    if (!Engine::Device::OpenUrl(address)) Log::Instance().Warning("There is no browser to open " + address);
}

} // namespace Korvane::Client
