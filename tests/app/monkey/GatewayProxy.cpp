#include "tests/app/monkey/GatewayProxy.h"
#include <fmt/format.h>
#include <utility>

namespace Korvane::Client {
using namespace Common;
using Sandbox::HttpReply;
using Sandbox::HttpRequest;

static WebRequest ToWebRequest(const HttpRequest& request) {
    WebRequest forwarded{request.Path, request.Method};
    for (char separator = '?'; const auto& [name, value] : request.Query)
        forwarded.Uri += std::exchange(separator, '&') + EscapeUri(name) + "=" + EscapeUri(value);
    if (!request.Body.empty()) forwarded.Content = request.Body;
    if (!request.Bearer.empty()) forwarded.Headers["Authorization"] = "Bearer " + request.Bearer;
    return forwarded;
}

static HttpReply ToReply(HttpResponse response) {
    HttpReply reply{response.Status, std::move(response.Body)};
    for (const auto& [name, value] : response.Headers)
        if (name.starts_with("x-")) reply.Headers[name] = value;
    return reply;
}

static HttpReply OutageReply() {
    return {503, fmt::format(R"({{"Code":"{0}","Message":"{0}"}})", GatewayProxy::Outage)};
}

GatewayProxy::GatewayProxy(std::string gatewayAddress)
    : _gateway(std::move(gatewayAddress), std::chrono::minutes(1)),
      _server(0, [this](const HttpRequest& request) { return Forward(request); }) {}

GatewayProxy::~GatewayProxy() { SetMode(Mode::Normal); }

std::string GatewayProxy::Address() const { return "http://127.0.0.1:" + std::to_string(_server.Port()) + "/"; }

GatewayProxy::Mode GatewayProxy::mode() const {
    const std::lock_guard lock(_mutex);
    return _mode;
}

void GatewayProxy::SetMode(Mode mode) {
    const std::lock_guard lock(_mutex);
    _mode = mode;
    _modeChanged.notify_all();
}

std::vector<std::string> GatewayProxy::TakeRefusals() {
    const std::lock_guard lock(_mutex);
    return std::exchange(_refusals, {});
}

HttpReply GatewayProxy::Forward(const HttpRequest& request) {
    if (mode() == Mode::LosesRequests) return OutageReply();
    auto response = _gateway.Send(ToWebRequest(request));
    std::unique_lock lock(_mutex);
    if (!response.IsSuccess()) _refusals.push_back(request.Method + " " + request.Path + ": " + response.Body);
    _modeChanged.wait(lock, [this] { return _mode != Mode::HoldsReplies; });
    return _mode == Mode::LosesReplies ? OutageReply() : ToReply(std::move(response));
}

} // namespace Korvane::Client
