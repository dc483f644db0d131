#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;
class DateTimeService;
class ExponentialBackoffCalculator;
class ITinyMessengerService;
class IVantorService;

/// Signs the player in to the gateway with the platform session's access token.
class AuthService : public Service {
public:
    static constexpr int MaxRetries = 3;

    AuthService(const Gateway::ApiGatewayClient& gateway, ITinyMessengerService& messenger,
                const ExponentialBackoffCalculator& backoff, const IVantorService& platform,
                Gateway::ErrorHandlingHttpClient& httpClient, DateTimeService& time)
        : _gateway(gateway), _messenger(messenger), _backoff(backoff), _platform(platform), _httpClient(httpClient),
          _time(time) {}

    /// Retries, and never completes if every attempt fails. If the gateway requires a newer app, redirects to the store
    /// and throws a ForbiddenException.
    Task<> Authenticate();
    bool hasBegun() const { return _hasBegun; }

    std::int64_t AuthElapsedMilliseconds = 0; // 0 until a sign-in has succeeded
    int AuthRetryCount = 0;                   // tries of the last sign-in

private:
    Task<bool> ConnectToBackend();
    Task<bool> Authenticate(std::string accessToken, int retryCount);

    const Gateway::ApiGatewayClient& _gateway;
    ITinyMessengerService& _messenger;
    const ExponentialBackoffCalculator& _backoff;
    const IVantorService& _platform;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    DateTimeService& _time;
    bool _hasBegun = false;
};

} // namespace Korvane::Client
