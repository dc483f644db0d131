#pragma once
#include "common/http/HttpTransport.h"
#include "common/json/Json.h"
#include "common/tasks/Turns.h"
#include <functional>
#include <mutex>

namespace Common {

/// What a server says about a failure.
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

/// Throws what a failure status means:
/// 400, 404: the argument, format or InvalidOperationException that the reply names; 401: UnauthorizedAccessException;
/// 403: ForbiddenException; any other: ServerException.
void VerifySuccess(const HttpResponse& response);

/// The record in a reply; an empty one when the server says that there is no content.
template <class T> T ReadReply(const HttpResponse& response) {
    VerifySuccess(response);
    T reply{};
    if (response.Status != 204) reply = FromJson<T>(response.Body);
    if constexpr (std::derived_from<T, IResponse>) reply.HttpResponseMessage = response;
    return reply;
}

/// JSON over HTTP. The plain operations block and may be called from any thread, many at once. Their asynchronous forms
/// do the same on a worker, for the main thread. What fails throws: see `VerifySuccess` and `HttpTransport::Send`, and
/// a FormatException for a reply that cannot be read.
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
        Exchange(request, [&](const HttpResponse& response) { reply = ReadReply<T>(response); });
        return reply;
    }
    /// The response as it came, whatever its status.
    HttpResponse Send(const WebRequest& request);
    /// Whether the server answers its health check with a success. Throws when it doesn't answer.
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

    /// The core of every operation above: `read` gets the response and may throw, so that who wraps a client sees every
    /// failure.
    virtual void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) = 0;

    /// Headers of every later request.
    virtual void SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) = 0;
    virtual void AddDefaultRequestHeader(const std::string& name, const std::string& value) = 0;

    virtual HttpTransport& BaseClient() = 0;

    /// For requests that no later one may overtake. Main thread only.
    Turns InTurn;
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
