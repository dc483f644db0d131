#include "sandbox/LocalGateway.h"
#include "common/errors/Log.h"
#include "sandbox/server/Services.h"

namespace Korvane::Sandbox {

struct LocalGateway::Parts {
    explicit Parts(GatewayOptions options) : backend(std::move(options)) {}

    HttpReply Answer(const HttpRequest& request);
    std::optional<Failure> TakeFailure(const std::string& path);

    Backend backend;
    std::mutex mutex;
    OrderedMap<std::string, Failure> failures;
    std::unique_ptr<HttpServer> server;
};

static HttpReply Serve(const Service& service, Backend& backend, const HttpRequest& request) {
    for (const auto& endpoint : service.Endpoints) {
        auto arguments = Match(endpoint.Pattern, request);
        if (!arguments) continue;
        if (!endpoint.IsOpen && request.Bearer != service.TokenOf(*backend.Players.Current()))
            throw Refusal(401, "UnauthorizedAccessException", "Sign in first.");
        return endpoint.Answer(backend, *arguments);
    }
    throw NotFound("Path", request.Path);
}

HttpReply LocalGateway::Parts::Answer(const HttpRequest& request) {
    static const Service gateway = GatewayService(), platform = PlatformService();
    backend.Requests.Add(request.Method + " " + request.Path);
    const bool isPlatform = request.Path.starts_with(platform.Path);
    const auto& service = isPlatform ? platform : gateway;
    const auto refuse = [&](const Refusal& refusal) { return HttpReply{refusal.Status, service.Describe(refusal)}; };
    try {
        if (const auto failure = TakeFailure(request.Path))
            return refuse({failure->status, failure->name, "A test's failure."});
        auto relative = request;
        relative.Path.erase(0, service.Path.size());
        return Serve(service, backend, relative);
    } catch (const Refusal& refusal) {
        return refuse(refusal);
    } catch (...) {
        LogFailure(request.Method + " " + request.Path, std::current_exception());
        return refuse({500, "ServerException", "Internal error."});
    }
}

std::optional<Failure> LocalGateway::Parts::TakeFailure(const std::string& path) {
    const std::lock_guard lock(mutex);
    auto* failure = failures.Get(path);
    if (!failure || failure->times < 1) return {};
    --failure->times;
    return *failure;
}

LocalGateway::LocalGateway(GatewayOptions options) : _parts(new Parts(std::move(options))) {
    _parts->server = std::make_unique<HttpServer>(
        _parts->backend.Options.port, [&parts = *_parts](const auto& request) { return parts.Answer(request); });
    _parts->backend.Port = _parts->server->Port();
}
LocalGateway::~LocalGateway() = default;

std::string LocalGateway::Address() const { return _parts->backend.Address(); }
std::string LocalGateway::PlatformAddress() const { return Address() + "platform/"; }

void LocalGateway::Fail(const std::string& path, Failure failure) {
    const std::lock_guard lock(_parts->mutex);
    _parts->failures[path] = failure;
}

std::vector<std::string> LocalGateway::Requests() const { return _parts->backend.Requests.Get(); }
std::vector<AnalyticsEvent> LocalGateway::AnalyticsEvents() const { return _parts->backend.Analytics.Get(); }

void LocalGateway::Stop() { _parts->server.reset(); }

} // namespace Korvane::Sandbox
