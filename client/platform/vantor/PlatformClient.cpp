#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client::Vantor {

struct Refusal {
    std::string Code, Message;
};
BOOST_DESCRIBE_STRUCT(Refusal, (), (Code, Message))

PlatformClient::PlatformClient(std::string address)
    : JsonClient(std::make_unique<HttpTransport>(std::move(address), std::chrono::seconds(20)), "/health") {}

void PlatformClient::Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) {
    try {
        JsonClient::Exchange(request, [&](const HttpResponse& response) {
            if (response.IsSuccess()) return read(response);
            const auto refusal = FromJson<Refusal>(response.Body);
            throw Error(refusal.Code, refusal.Message);
        });
    } catch (const Error&) {
        throw;
    } catch (const ConnectionException& error) {
        throw Error(Error::NoAnswer, error.what());
    } catch (const TimeoutException& error) {
        throw Error(Error::NoAnswer, error.what());
    } catch (const Exception& error) { // a reply that makes no sense
        throw Error(Error::Other, error.what());
    }
}

} // namespace Korvane::Client::Vantor
