#include "gateway/ErrorHandlingHttpClient.h"
#include "common/errors/Log.h"
#include "common/events/SignalBus.h"

namespace Korvane::Gateway {

static thread_local int silentScopes = 0;

SilentScope::SilentScope() { ++silentScopes; }
SilentScope::~SilentScope() { --silentScopes; }

ErrorHandlingHttpClient::ErrorHandlingHttpClient(std::string serverAddress, ISignalBusAdapter& signalBus)
    : JsonClient(std::make_unique<HttpTransport>(std::move(serverAddress), Timeouts::LongRunningTask), "/health"),
      _signalBus(signalBus) {}

template <class F> void ErrorHandlingHttpClient::SignalOnFailure(F call) {
    try {
        call();
    } catch (...) {
        const HttpClientErrorSignal signal{std::current_exception()};
        if (SignalsEnabled && silentScopes == 0) CatchAndLog("HttpClientErrorSignal", [&] { _signalBus.Fire(signal); });
        throw;
    }
}

void ErrorHandlingHttpClient::Exchange(const WebRequest& request,
                                       const std::function<void(const HttpResponse&)>& read) {
    SignalOnFailure([&] { JsonClient::Exchange(request, read); });
}

void ErrorHandlingHttpClient::SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) {
    SignalOnFailure([&] { JsonClient::SetAuthenticationHeader(scheme, credentials); });
}

} // namespace Korvane::Gateway
