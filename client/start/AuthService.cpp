#include "client/start/AuthService.h"
#include "client/foundation/device/DeviceServices.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/foundation/time/DateTimeService.h"
#include "client/platform/AppEnvFactory.h"
#include "client/platform/ConnectionRetries.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "model/player/Auth.h"
#include <fmt/format.h>

namespace Korvane::Client {

static Task<> RedirectPlayerToMarketplace() {
    const GenericDialogHandlerBase updateRequired{
        "There is a new app version available.", "Update", "GenericDialog.Button.GoToMarketplace", {}};
    co_await updateRequired.ShowAsync();
    MarketplaceRedirector::Redirect();
}

Task<> AuthService::Authenticate() {
    _hasBegun = true;
    const auto& clock = DateTimeProvider::Current();
    const auto start = clock.Elapsed();
    if (!co_await ConnectToBackend()) co_await GiveUpConnecting(_messenger);
    AuthElapsedMilliseconds = (clock.Elapsed() - start) / std::chrono::milliseconds(1);
}

Task<bool> AuthService::ConnectToBackend() {
    bool authenticated = false;
    for (AuthRetryCount = 0; !authenticated && AuthRetryCount < MaxRetries; ++AuthRetryCount) {
        _messenger.Publish(LoadingEventMessage("Authenticating..."));
        co_await RealTimeDelay(_backoff.CalculateExponentialBackoffDelay(AuthRetryCount));
        authenticated = co_await Authenticate(_platform.SessionAdapter()->GetAccessToken(), AuthRetryCount);
    }
    co_await _httpClient.IsHealthyAsync(); // throws when there is no server at all
    co_return authenticated;
}

Task<bool> AuthService::Authenticate(std::string accessToken, int retryCount) {
    std::exception_ptr refusal;
    try {
        const Gateway::TemporaryErrorHandlingHttpClientSignalDisabler silent(_httpClient);
        const auto reply = co_await _gateway.AuthAsync(accessToken, AppEnvFactory::Create());
        if (const auto date = reply.HttpResponseMessage.Date()) _time.CorrectBy(*date);
        co_return true;
    } catch (const ForbiddenException&) {
        refusal = std::current_exception();
    } catch (const InsufficientStorageException&) {
        throw; // every try will fail until the player has made room
    } catch (const std::exception&) {
        Log::Instance().Error(fmt::format("[AuthService] Authentication failed (retryCount = {})", retryCount),
                              std::current_exception());
        co_return false;
    }
    co_await RedirectPlayerToMarketplace();
    std::rethrow_exception(refusal);
}

} // namespace Korvane::Client
