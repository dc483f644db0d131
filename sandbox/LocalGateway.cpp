#include "sandbox/LocalGateway.h"
#include "common/checks/Signature.h"
#include "common/data/Files.h"
#include "common/errors/Log.h"
#include "sandbox/server/Services.h"
#include <fnmatch.h>
#include <shared_mutex>

namespace Korvane::Sandbox {

struct LocalGateway::Impl {
    explicit Impl(GatewayOptions options) : backend(std::move(options)) {}

    HttpReply Handle(const HttpRequest& request);
    std::optional<Failure> TakeFailure(const std::string& path);
    HttpReply Rewritten(const std::string& path, HttpReply reply);

    Backend backend;
    std::mutex mutex;
    OrderedMap<std::string, Failure> failures;
    std::shared_mutex rewriting; // shared, because a test may hold one reply back while it awaits others
    OrderedMap<std::string, std::function<std::string(std::string)>> rewrites;
    std::unique_ptr<HttpServer> server;
};

static HttpReply Serve(const Service& service, Backend& backend, const HttpRequest& request) {
    for (const auto& endpoint : service.Endpoints) {
        auto arguments = Match(endpoint.Pattern, request);
        if (!arguments) continue;
        if (!endpoint.AllowsAnonymous &&
            !ConstantTimeEquals(request.Bearer, service.TokenOf(*backend.Players.Current())))
            throw Unauthorized();
        return endpoint.Handle(backend, *arguments);
    }
    throw NotFound("Path", request.Path);
}

HttpReply LocalGateway::Impl::Handle(const HttpRequest& request) {
    static const Service gateway = GatewayService(), platform = PlatformService();
    backend.Requests.Add(request.Method + " " + request.Path);
    const bool isPlatform = request.Path.starts_with(platform.Path);
    const auto& service = isPlatform ? platform : gateway;
    const auto errorReply = [&](const RequestError& error) {
        return HttpReply{error.Status, service.FormatError(error)};
    };
    try {
        // Keeps out web pages, also those whose host name has been pointed at this machine.
        if (request.HasOrigin || request.Host != backend.Host()) throw Forbidden("Only the game may ask.");
        if (const auto failure = TakeFailure(request.Path))
            return errorReply({failure->status, failure->name, "A test's failure."});
        auto relative = request;
        relative.Path.erase(0, service.Path.size());
        return Rewritten(request.Path, Serve(service, backend, relative));
    } catch (const RequestError& error) {
        return errorReply(error);
    } catch (const FileException& failure) {
        LogFailure(request.Method + " " + request.Path, std::current_exception());
        return errorReply({507, "FileException", failure.what()});
    } catch (...) {
        LogFailure(request.Method + " " + request.Path, std::current_exception());
        return errorReply({500, "ServerException", "Internal error."});
    }
}

std::optional<Failure> LocalGateway::Impl::TakeFailure(const std::string& path) {
    const std::lock_guard lock(mutex);
    auto* failure = failures.Get(path);
    if (!failure || failure->times < 1) return {};
    --failure->times;
    return *failure;
}

HttpReply LocalGateway::Impl::Rewritten(const std::string& path, HttpReply reply) {
    const std::shared_lock lock(rewriting);
    for (const auto& [pattern, rewrite] : rewrites)
        if (rewrite && fnmatch(pattern.c_str(), path.c_str(), 0) == 0) reply.Body = rewrite(std::move(reply.Body));
    return reply;
}

LocalGateway::LocalGateway(GatewayOptions options) : _impl(new Impl(std::move(options))) {
    _impl->server = std::make_unique<HttpServer>(
        _impl->backend.Options.port, [&impl = *_impl](const auto& request) { return impl.Handle(request); });
    _impl->backend.Port = _impl->server->Port();
}
LocalGateway::~LocalGateway() = default;

std::string LocalGateway::Address() const { return _impl->backend.Address(); }
std::string LocalGateway::PlatformAddress() const { return Address() + "platform/"; }
const std::string& LocalGateway::Secret() const { return _impl->backend.Secret; }

void LocalGateway::Fail(const std::string& path, Failure failure) {
    const std::lock_guard lock(_impl->mutex);
    _impl->failures[path] = failure;
}

void LocalGateway::Rewrite(const std::string& path, std::function<std::string(std::string)> rewrite) {
    const std::lock_guard lock(_impl->rewriting);
    _impl->rewrites[path] = std::move(rewrite);
}

std::vector<std::string> LocalGateway::Requests() const { return _impl->backend.Requests.Get(); }
std::vector<AnalyticsEvent> LocalGateway::AnalyticsEvents() const { return _impl->backend.Analytics.Get(); }

void LocalGateway::Stop() {
    _impl->server.reset();
    _impl->backend.Players.ReleaseFile();
}

} // namespace Korvane::Sandbox
