#pragma once
#include "common/http/JsonClient.h"
#include <atomic>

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

/// While it exists, failures of this thread's requests are not signalled.
class SilentScope {
public:
    SilentScope();
    ~SilentScope();
    SilentScope(const SilentScope&) = delete;
};

/// The app's HTTP client for the gateway. Every failure is signalled and then rethrown unchanged.
class ErrorHandlingHttpClient : public JsonClient {
public:
    /// End the address with "/": request paths are relative to it. Only the health check goes to the server's root.
    ErrorHandlingHttpClient(std::string serverAddress, ISignalBusAdapter& signalBus);

    void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) override;
    void SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) override;

    /// Runs blocking requests in the order of the others. The caller handles their failures, so these are not
    /// signalled.
    template <class F> auto RunSilently(F requests) {
        return RequestQueue.Run([requests = std::move(requests)] {
            const SilentScope silent;
            return requests();
        });
    }
    /// Reads what the player has not asked for, such as what a screen reads again by itself. A failure is not
    /// signalled. The player's requests don't wait for it. What they may change meanwhile is read again after them, so
    /// an old answer never overwrites a newer one.
    template <class F> auto RunInBackground(F read) {
        return _background.RunBeside(RequestQueue, [read = std::move(read)] {
            const SilentScope silent;
            return read();
        });
    }

    std::atomic<bool> SignalsEnabled = true;

private:
    template <class F> void SignalOnFailure(F call);

    ISignalBusAdapter& _signalBus;
    SerialQueue _background;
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
