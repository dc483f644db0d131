#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client::Vantor {

struct ErrorResponse {
    std::string Code, Message;
};
BOOST_DESCRIBE_STRUCT(ErrorResponse, (), (Code, Message))

PlatformClient::PlatformClient(std::string address)
    : JsonClient(std::make_unique<HttpTransport>(std::move(address), std::chrono::seconds(20)), "/health") {}

void PlatformClient::Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) {
    try {
        JsonClient::Exchange(request, [&](const HttpResponse& response) {
            if (response.IsSuccess()) return read(response);
            const auto failure = FromJson<ErrorResponse>(response.Body);
            throw Error(failure.Code, failure.Message, response.Status);
        });
    } catch (const Error&) {
        throw;
    } catch (const ConnectionException& error) {
        throw Error(Error::Network, error.what());
    } catch (const TimeoutException& error) {
        throw Error(Error::Network, error.what());
    } catch (const Exception& error) { // a malformed response
        throw Error(Error::Other, error.what());
    }
}

} // namespace Korvane::Client::Vantor
