#include "common/http/JsonClient.h"
#include "common/checks/Checks.h"

namespace Common {

void VerifySuccess(const HttpResponse& response) {
    if (response.IsSuccess()) return;
    ErrorResponse error;
    try {
        error = FromJson<ErrorResponse>(response.Body);
    } catch (const FormatException&) { // the error body is not JSON
    }
    const auto message = !error.Message.empty()         ? error.Message
                         : !response.StatusText.empty() ? response.StatusText
                                                        : "HTTP " + std::to_string(response.Status);
    const auto name = error.Exception.substr(error.Exception.rfind('.') + 1);
    switch (response.Status) {
    case 400:
    case 404:
        if (name == "ArgumentNullException") throw ArgumentNullException("", message);
        if (name == "ArgumentException") throw ArgumentException(message);
        if (name == "FormatException") throw FormatException(message);
        throw InvalidOperationException(message);
    case 401:
        throw UnauthorizedAccessException(message);
    case 403:
        throw ForbiddenException(message);
    case 507:
        throw InsufficientStorageException(message);
    default:
        throw ServerException(message);
    }
}

HttpResponse IHttpClient::Send(const WebRequest& request) {
    HttpResponse answer;
    Exchange(request, [&](const HttpResponse& response) { answer = response; });
    return answer;
}

Task<HttpResponse> IHttpClient::SendAsync(WebRequest request) {
    return RunOnWorker([this, request = std::move(request)] { return Send(request); });
}

Task<bool> IHttpClient::IsHealthyAsync() {
    return RunOnWorker([this] { return IsHealthy(); });
}

JsonClient::JsonClient(std::unique_ptr<HttpTransport> transport, std::string healthCheckPath)
    : _transport(std::move(transport)), _healthCheckPath(std::move(healthCheckPath)),
      _defaultHeaders{{"Accept", "application/json"}} {}

void JsonClient::Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) {
    auto complete = request;
    {
        const std::lock_guard lock(_mutex);
        for (const auto& [name, value] : _defaultHeaders)
            if (!complete.Headers.contains(name)) complete.Headers[name] = value;
    }
    const auto response = _transport->Send(complete);
    try {
        read(response);
    } catch (const FormatException& error) {
        if (!response.IsSuccess()) throw; // the server's own
        const auto* content = dynamic_cast<const ContentError*>(&error);
        const auto location = content && !content->location.empty() ? ", " + content->location : "";
        throw FormatException(request.Method + " " + request.Uri + location + ": " + error.what());
    }
}

bool JsonClient::IsHealthy() { return Send(RequestBuilder::Get(_healthCheckPath)).IsSuccess(); }

void JsonClient::SetAuthenticationHeader(const std::string& scheme, const std::string& credentials) {
    AddDefaultRequestHeader("Authorization",
                            VerifyNotEmpty(scheme, "scheme") + " " + VerifyNotEmpty(credentials, "credentials"));
}

void JsonClient::AddDefaultRequestHeader(const std::string& name, const std::string& value) {
    const std::lock_guard lock(_mutex);
    _defaultHeaders[name] = value;
}

} // namespace Common
