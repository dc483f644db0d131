#include "gateway/ErrorHandlingHttpClient.h"
#include "common/errors/Log.h"
#include "common/events/SignalBus.h"

namespace Korvane::Gateway {

static constexpr auto Timeout = std::chrono::seconds(20);

ErrorHandlingHttpClient::ErrorHandlingHttpClient(std::unique_ptr<IHttpClient> httpClient, ISignalBusAdapter& signalBus)
    : _httpClient(std::move(httpClient)), _signalBus(signalBus) {}

ErrorHandlingHttpClient::ErrorHandlingHttpClient(std::string serverAddress, ISignalBusAdapter& signalBus)
    : ErrorHandlingHttpClient(
          std::make_unique<JsonClient>(std::make_unique<HttpTransport>(std::move(serverAddress), Timeout), "/health"),
          signalBus) {}

template <class F> auto ErrorHandlingHttpClient::Signalled(F call) {
    try {
        return call();
    } catch (...) {
        const HttpClientErrorSignal signal{std::current_exception()};
        if (SignalsEnabled) Guard("HttpClientErrorSignal", [&] { _signalBus.Fire(signal); });
        throw;
    }
}

void ErrorHandlingHttpClient::Exchange(const WebRequest& request,
                                       const std::function<void(const HttpResponse&)>& read) {
    Signalled([&] { _httpClient->Exchange(request, read); });
}

bool ErrorHandlingHttpClient::IsHealthy() {
    return Signalled([&] { return _httpClient->IsHealthy(); });
}

void ErrorHandlingHttpClient::SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) {
    Signalled([&] { _httpClient->SetAuthenticationHeader(scheme, credentials); });
}

void ErrorHandlingHttpClient::AddDefaultRequestHeader(const std::string& name, const std::string& value) {
    Signalled([&] { _httpClient->AddDefaultRequestHeader(name, value); });
}

} // namespace Korvane::Gateway
