#include "client/foundation/log/ILog.h"
#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client {

Task<std::shared_ptr<const AppConfigurationModel>> AppConfigurationAdapter::Fetch() {
    try {
        _model = std::make_shared<const AppConfigurationModel>(
            co_await _platform.PostAsync<AppConfigurationModel>("configuration/1/fetch"));
        co_return _model;
    } catch (const Vantor::Error& error) {
        Log::Instance().Error("[AppConfigurationAdapter] Failed to grab vantor configuration: " + error.Reason + ", " +
                              error.what());
        co_return nullptr;
    }
}

} // namespace Korvane::Client
