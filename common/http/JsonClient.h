#pragma once
#include "common/http/HttpTransport.h"
#include "common/json/Json.h"
#include "common/tasks/SerialQueue.h"
#include <functional>
#include <mutex>

namespace Common {

/// The body of an error response.
struct ErrorResponse {
    std::string Exception, Message;
};
BOOST_DESCRIBE_STRUCT(ErrorResponse, (), (Exception, Message))

namespace RequestBuilder {
inline WebRequest Get(std::string uri) { return {std::move(uri)}; }
inline WebRequest Post(std::string uri) { return {std::move(uri), "POST"}; }
template <class Content> WebRequest Post(std::string uri, const Content& content) {
    return {std::move(uri), "POST", ToJson(content)};
}
inline WebRequest Put(std::string uri) { return {std::move(uri), "PUT"}; }
template <class Content> WebRequest Put(std::string uri, const Content& content) {
    return {std::move(uri), "PUT", ToJson(content)};
}
inline WebRequest Delete(std::string uri) { return {std::move(uri), "DELETE"}; }
} // namespace RequestBuilder

/// 400, 404: throws the argument or format exception that the body names, else InvalidOperationException; 401:
/// UnauthorizedAccessException; 403: ForbiddenException; any other error: ServerException.
void VerifySuccess(const HttpResponse& response);

/// Verifies the status and parses the body. Status 204 gives a default T. A shared record is never null: a body without
/// it throws a FormatException.
template <class T> T ParseResponse(const HttpResponse& response) {
    VerifySuccess(response);
    T reply{};
    if (response.Status != 204) reply = FromJson<T>(response.Body);
    if constexpr (IsSharedPointer<T>)
        if (!reply) throw FormatException("The response is empty.");
    if constexpr (std::derived_from<T, IResponse>) reply.HttpResponseMessage = response;
    return reply;
}

/// JSON over HTTP. The synchronous methods block and are thread-safe. The `Async` methods are for the main thread and
/// run them on a worker. For exceptions see `VerifySuccess` and `HttpTransport::Send`; an invalid body throws a
/// FormatException.
class IHttpClient {
public:
    virtual ~IHttpClient() = default;

    template <class T> T Get(std::string uri) { return Send<T>(RequestBuilder::Get(std::move(uri))); }
    template <class T, class... Content> T Post(std::string uri, const Content&... content) {
        return Send<T>(RequestBuilder::Post(std::move(uri), content...));
    }
    template <class T, class... Content> T Put(std::string uri, const Content&... content) {
        return Send<T>(RequestBuilder::Put(std::move(uri), content...));
    }
    template <class T> T Delete(std::string uri) { return Send<T>(RequestBuilder::Delete(std::move(uri))); }
    template <class T> T Send(const WebRequest& request) {
        T reply{};
        Exchange(request, [&](const HttpResponse& response) { reply = ParseResponse<T>(response); });
        return reply;
    }
    /// Returns the raw response, whatever its status.
    HttpResponse Send(const WebRequest& request);
    /// Whether the health check returns a success status. Throws when there is no response.
    virtual bool IsHealthy() = 0;

    template <class T> Task<T> GetAsync(std::string uri) { return SendAsync<T>(RequestBuilder::Get(std::move(uri))); }
    template <class T, class... Content> Task<T> PostAsync(std::string uri, const Content&... content) {
        return SendAsync<T>(RequestBuilder::Post(std::move(uri), content...));
    }
    template <class T, class... Content> Task<T> PutAsync(std::string uri, const Content&... content) {
        return SendAsync<T>(RequestBuilder::Put(std::move(uri), content...));
    }
    template <class T> Task<T> DeleteAsync(std::string uri) {
        return SendAsync<T>(RequestBuilder::Delete(std::move(uri)));
    }
    template <class T> Task<T> SendAsync(WebRequest request) {
        return RunOnWorker([this, request = std::move(request)] { return Send<T>(request); });
    }
    Task<HttpResponse> SendAsync(WebRequest request);
    Task<bool> IsHealthyAsync();

    /// Every method above goes through this one. `read` receives the response and may throw, so an override sees parse
    /// errors too.
    virtual void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) = 0;

    /// These set headers for all later requests.
    virtual void SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) = 0;
    virtual void AddDefaultRequestHeader(const std::string& name, const std::string& value) = 0;

    virtual HttpTransport& BaseClient() = 0;

    /// For requests that must run in order. Main thread only.
    SerialQueue RequestQueue;
};

class JsonClient : public IHttpClient {
public:
    JsonClient(std::unique_ptr<HttpTransport> transport, std::string healthCheckPath);

    void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) override;
    bool IsHealthy() override;
    void SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) override;
    void AddDefaultRequestHeader(const std::string& name, const std::string& value) override;
    HttpTransport& BaseClient() override { return *_transport; }

private:
    const std::unique_ptr<HttpTransport> _transport;
    const std::string _healthCheckPath;
    std::mutex _mutex;
    OrderedMap<std::string, std::string> _defaultHeaders;
};

} // namespace Common
