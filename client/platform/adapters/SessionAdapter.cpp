/*
 * Logs the player in to the platform and turns the library's errors into the game's own status
 * values. Login runs TryLogin in a loop, and TryLogin restores the stored session if there is one
 * or else registers a new player. A LoginError ends there as a status, while other exceptions pass
 * on to whoever awaits Login. CustomerIdOf reads the support id from the same session.
 */
#include "client/platform/adapters/SessionAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/AppEnvFactory.h"
#include "client/platform/ConnectionRetries.h"
#include "client/platform/IVantorService.h"
#include "client/platform/VantorSettings.h"
#include "engine/device/Device.h"
#include <fmt/format.h>

namespace Korvane::Client {

// The switch has no default, so a compiler can warn when the library gains a code that is not
// mapped here.
VantorLoginStatus ToLoginStatus(Vantor::Session::ErrorCode code) {
    using enum Vantor::Session::ErrorCode;
    switch (code) {
    case ErrorPlayerNotFound:
        return VantorLoginStatus::PlayerNotFound;
    case ErrorPlayerDeleted:
        return VantorLoginStatus::PlayerErased;
    case ErrorBanned:
        return VantorLoginStatus::PlayerBanned;
    case ErrorNetworkFailure:
        return VantorLoginStatus::NetworkError;
    case ErrorInvalidParameters:
    case ErrorNotAvailable:
    case ErrorSessionAlreadyInitialized:
    case ErrorOtherReason:
        return VantorLoginStatus::UnhandledError;
    }
    // Reached only by a value outside the listed codes, for example a raw number cast to the enum.
    throw NotImplementedException(fmt::format("Session.ErrorCode not implemented: {}", int(code)));
}

static Vantor::IdentitySessionParameters ParametersOf(const VantorSettings& settings) {
    const auto& device = Engine::Device::Get();
    return {.ServerUrl = settings.IdentityServerAddress,
            .ClientId = settings.ClientId,
            .ClientVersion = device.version,
            .ClientSecret = settings.Secret,
            .DistributionChannel = AppEnvFactory::DistributionChannel};
}

// A local gateway selects Register for a refused restore, any other gateway Fail. The backoff
// calculator and the messenger are kept by reference and must outlive the adapter.
SessionAdapter::SessionAdapter(Vantor::PlatformClient& platform, const VantorSettings& settings,
                               const ExponentialBackoffCalculator& backoff, ITinyMessengerService& messenger)
    : _session(platform, ParametersOf(settings)),
      _ifRefused(settings.IsLocalGateway ? IfRefused::Register : IfRefused::Fail), _backoff(backoff),
      _messenger(messenger) {}

Task<VantorLoginStatus> SessionAdapter::Login() {
    auto status = VantorLoginStatus::NetworkError;
    for (int attempts = 0; attempts < MaxRetries && status != VantorLoginStatus::Success; ++attempts) {
        _messenger.Publish(LoadingEventMessage("Authenticating..."));
        // Attempts count from 0, so the backoff calculator gets 0 first and 4 at most.
        status = co_await TryLogin(attempts);
        if (status == VantorLoginStatus::UnhandledError || status == VantorLoginStatus::NetworkError)
            co_await RealTimeDelay(_backoff.CalculateExponentialBackoffDelay(attempts));
    }
    // True only when all five attempts are used up, since a success leaves the loop with another
    // status.
    if (status == VantorLoginStatus::UnhandledError || status == VantorLoginStatus::NetworkError)
        co_await GiveUpConnecting(_messenger);
    co_return status;
}

Task<VantorLoginStatus> SessionAdapter::TryLogin(int retryCount) {
    // Read once before the attempt, so that both log lines name the path that was taken, even if
    // the attempt changes the answer.
    const bool canRestore = Vantor::Session::HasRestorableSession();
    try {
        co_await (canRestore ? _session.Restore(_ifRefused) : _session.RegisterPlayer());
    } catch (const Vantor::Session::LoginError& error) {
        // std::current_exception() yields the error only while it is being handled, so this call
        // must stay inside the catch block.
        Log::Instance().Error(fmt::format("<color=#4499dd>Failed {} (retryCount = {}): {}</color>",
                                          canRestore ? "restoring session" : "registering new player", retryCount,
                                          NameOf(error.Code)),
                              std::current_exception());
        co_return ToLoginStatus(error.Code);
    }
    Log::Instance().Info(fmt::format("<color=#4499dd>Successfully {}! (retryCount = {})</color>",
                                     canRestore ? "restored session" : "registered new player", retryCount));
    co_return VantorLoginStatus::Success;
}

std::string CustomerIdOf(const IVantorService& vantorService) {
    const auto* session = vantorService.SessionAdapter();
    // 0 stands for no id: a null session adapter and a player whose CustomerId is 0 both give an
    // empty string, while 1234 gives "1234".
    const auto id = session ? session->Service().GetCurrentPlayer().CustomerId : 0;
    return id ? std::to_string(id) : "";
}

} // namespace Korvane::Client
