#pragma once
#include "common/errors/Finally.h"
#include "common/http/JsonClient.h"
#include <atomic>
#include <thread>

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Gateway {
using namespace Common;

struct Timeouts {
    static constexpr TimeSpan HttpClient = std::chrono::seconds(10);
    static constexpr TimeSpan LongRunningTask = std::chrono::seconds(20); // what requests to the gateway may take
};

/// For a failure of a gateway request that no HTTP status describes. Not used by the app.
struct HttpClientException : Common::Exception {
    using Exception::Exception;
};

/// A request has failed. Fired on the request's thread, before the exception reaches the caller.
struct HttpClientErrorSignal {
    std::exception_ptr Exception;
};

/// The app's HTTP client for the gateway. Every failure is signalled and then rethrown unchanged.
class ErrorHandlingHttpClient : public JsonClient {
public:
    /// End the address with "/": request paths are relative to it. Only the health check goes to the server's root.
    ErrorHandlingHttpClient(std::string serverAddress, ISignalBusAdapter& signalBus);

    void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) override;
    void SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) override;

    /// Runs blocking requests that the player has not asked for, in the order of the others. What they throw is not
    /// signalled, for a screen that reads something again by itself can try it later.
    template <class F> auto RunInBackground(F requests) {
        return RequestQueue.Run([this, requests = std::move(requests)] {
            const Finally signalAgain([this] { _backgroundThread = std::thread::id(); });
            _backgroundThread = std::this_thread::get_id();
            return requests();
        });
    }

    std::atomic<bool> SignalsEnabled = true;

private:
    template <class F> void SignalOnFailure(F call);

    ISignalBusAdapter& _signalBus;
    std::atomic<std::thread::id> _backgroundThread; // whose failures are not signalled
};

/// Scope for a call whose caller handles failures. It suppresses all error signals, including those of other calls. It
/// does not nest: the end of any scope enables signals again.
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
