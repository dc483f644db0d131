#include "client/platform/VantorSettings.h"
#include "client/foundation/log/ILog.h"

namespace Korvane::Client {

std::shared_ptr<VantorSettings> VantorSettingsLoader::Load() const {
    auto settings = ResourceLoader::Load();
    if (!settings) throw Exception("content/resources/Settings/VantorSettings.json is missing.");
    Log::Instance().Info("Vantor App ID: " + settings->ClientId);
    return settings;
}

void ConnectTo(const std::string& server, const std::string& platform, const std::string& secret) {
    const auto settings = VantorSettingsLoader().Load();
    settings->ServerAddress = server;
    settings->IdentityServerAddress = platform;
    settings->Secret = secret;
    settings->IsLocalGateway = true;
}

} // namespace Korvane::Client
