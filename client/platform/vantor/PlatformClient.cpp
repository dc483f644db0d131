#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client::Vantor {

struct ErrorResponse {
    std::string Code, Message;
};
BOOST_DESCRIBE_STRUCT(ErrorResponse, (), (Code, Message))

/// Whatever stands before the platform may answer with a page or an error of its own.
static Error ToError(const HttpResponse& response) {
    ErrorResponse failure;
    try {
        failure = FromJson<ErrorResponse>(response.Body);
    } catch (const FormatException&) {
    }
    if (failure.Code.empty()) failure.Code = Error::Other;
    if (failure.Message.empty()) failure.Message = "HTTP " + std::to_string(response.Status);
    return {failure.Code, failure.Message, response.Status};
}

PlatformClient::PlatformClient(std::string address, TimeSpan timeout)
    : JsonClient(std::make_unique<HttpTransport>(std::move(address), timeout), "/health") {}

void PlatformClient::Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) {
    try {
        JsonClient::Exchange(request, [&](const HttpResponse& response) {
            if (!response.IsSuccess()) throw ToError(response);
            read(response);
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
