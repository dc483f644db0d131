#pragma once
#include "client/platform/vantor/Application.h"
#include "common/http/JsonClient.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client::Vantor {
using namespace Common;

/// A platform request was rejected or got no response.
struct Error : Exception {
    Error(std::string_view reason, const std::string& message, int status = 0)
        : Exception(message), Reason(reason), Status(status) {}
    static constexpr std::string_view Network = "ErrorNetwork", Other = "ErrorOther";

    std::string Reason; // the name of one of its error codes
    int Status;         // of the response that rejected it, if there was one
};

/// JSON over HTTP with the services of the platform: "payment/1/wallet". Failures throw an Error.
class PlatformClient : public JsonClient {
public:
    /// The address ends with "/".
    explicit PlatformClient(std::string address, TimeSpan timeout = std::chrono::seconds(20));
    void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) override;

    /// Posts a request. Its result arrives only while the app is active.
    template <class T, class... Content> Task<T> Call(std::string path, const Content&... content) {
        return Deliver(PostAsync<T>(std::move(path), content...));
    }
    Task<HttpResponse> Call(WebRequest request) { return Deliver(SendAsync(std::move(request))); }

private:
    template <class T> static Task<T> Deliver(Task<T> request) {
        co_await AnyTask(request);
        co_await Application::Get().WhenActive();
        co_return request.Result();
    }
};

} // namespace Korvane::Client::Vantor
