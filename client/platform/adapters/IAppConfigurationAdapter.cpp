#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/checks/Signature.h"

namespace Korvane::Client {

static void LogFetchFailure(std::string_view code, const char* message) {
    Log::Instance().Error("[AppConfigurationAdapter] Failed to grab vantor configuration: " + std::string(code) + ", " +
                          message);
}

Task<std::shared_ptr<const AppConfigurationModel>> AppConfigurationAdapter::Fetch() {
    try {
        const auto response = co_await _platform.Call(RequestBuilder::Post("configuration/1/fetch"));
        const auto* signature = response.Headers.Get("x-signature");
        if (signature && ConstantTimeEquals(*signature, Sign(response.Body, _secret)))
            co_return _model =
                std::make_shared<const AppConfigurationModel>(ParseResponse<AppConfigurationModel>(response));
        LogFetchFailure("ErrorSignatureMismatch", "The signature does not match.");
    } catch (const Exception& error) {
        LogFetchFailure(Vantor::Error::Other, error.what());
    }
    co_return nullptr;
}

} // namespace Korvane::Client
