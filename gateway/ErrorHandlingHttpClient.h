#pragma once
#include "common/http/JsonClient.h"
#include <atomic>

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Gateway {
using namespace Common;

/// A request has failed. Fired on the thread of the request, before its caller learns of it.
struct HttpClientErrorSignal {
    std::exception_ptr Exception;
};

/// The app's one client of the gateway. Every failure is signalled and then reaches the caller as it is.
class ErrorHandlingHttpClient : public JsonClient {
public:
    /// End the path of the address with "/": requests go below it. Only the health check asks the server's root.
    ErrorHandlingHttpClient(std::string serverAddress, ISignalBusAdapter& signalBus);

    void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) override;
    void SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) override;

    std::atomic<bool> SignalsEnabled = true;

private:
    template <class F> void Signalled(F call);

    ISignalBusAdapter& _signalBus;
};

/// Stands around a call whose failure its caller handles: no failure is signalled while it lives, not even those of
/// other calls. When one ends, signals are on again, whatever other scopes there are.
class TemporaryErrorHandlingHttpClientSignalDisabler {
public:
    explicit TemporaryErrorHandlingHttpClientSignalDisabler(ErrorHandlingHttpClient& client) : _client(client) {
        _client.SignalsEnabled = false;
    }
    ~TemporaryErrorHandlingHttpClientSignalDisabler() { _client.SignalsEnabled = true; }
    TemporaryErrorHandlingHttpClientSignalDisabler(const TemporaryErrorHandlingHttpClientSignalDisabler&) = delete;

private:
    ErrorHandlingHttpClient& _client;
};

} // namespace Korvane::Gateway
