#include "client/platform/VantorSettings.h"
#include "client/foundation/log/ILog.h"

namespace Korvane::Client {

std::shared_ptr<VantorSettings> VantorSettingsLoader::Load() const {
    auto settings = ResourceLoader::Load();
    if (settings) Log::Instance().Info("Vantor App ID: " + settings->ClientId);
    return settings;
}

} // namespace Korvane::Client
