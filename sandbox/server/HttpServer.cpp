#include "sandbox/server/HttpServer.h"
#include "common/errors/Errors.h"
#include "common/tasks/Clock.h"
#define CPPHTTPLIB_OPENSSL_SUPPORT // as the installed library was built
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <chrono>
#include <fmt/chrono.h>
#include <httplib.h>
#include <thread>

namespace Korvane::Sandbox {

static constexpr std::size_t MaxBody = 1 << 20, Threads = 16;
static constexpr std::chrono::seconds MaxTime(30); // for a whole body, however it is chunked

struct HttpServer::Server : httplib::Server {
    /// httplib's backlog is five connections; a client that finds it full retries only after a second.
    void RaiseListenBacklog() { ::listen(svr_sock_, 128); }

    std::thread thread;
    int port = 0;
};

static HttpRequest Read(const httplib::Request& request) {
    HttpRequest read{request.method, request.path.substr(1)};
    for (const auto& [name, value] : request.params) read.Query[name] = value;
    constexpr std::string_view scheme = "Bearer ";
    if (const auto authorization = request.get_header_value("Authorization"); authorization.starts_with(scheme))
        read.Bearer = authorization.substr(scheme.size());
    read.Host = request.get_header_value("Host");
    read.HasOrigin = request.has_header("Origin");
    return read;
}

static void RouteAllRequests(httplib::Server& http, std::function<HttpReply(const HttpRequest&)> handler) {
    const auto respond = [handler = std::move(handler)](const HttpRequest& request, httplib::Response& response) {
        auto reply = handler(request);
        if (reply.Status != 200) response.status = reply.Status; // otherwise httplib picks 200 or 206
        for (const auto& [name, value] : reply.Headers) response.set_header(name, value);
        response.set_content(std::move(reply.Body), reply.ContentType);
    };
    const auto plain = [=](const httplib::Request& request, httplib::Response& response) {
        respond(Read(request), response);
    };
    // httplib's limit checks only Content-Length, not the decoded size.
    const auto withBody = [=](const httplib::Request& request, httplib::Response& response,
                              const httplib::ContentReader& content) {
        auto read = Read(request);
        const auto end = std::chrono::steady_clock::now() + MaxTime;
        std::size_t size = 0; // an oversized body is drained, or the response would not arrive
        const bool complete = content([&](const char* part, std::size_t length) {
            if ((size += length) <= MaxBody) read.Body.append(part, length);
            return std::chrono::steady_clock::now() < end;
        });
        if (!complete) return; // the status says why
        if (size > MaxBody)
            response.status = 413;
        else
            respond(read, response);
    };
    http.Get(".*", plain).Post(".*", withBody).Put(".*", withBody).Delete(".*", withBody);
    http.set_payload_max_length(MaxBody);
    http.set_post_routing_handler([](const httplib::Request&, httplib::Response& response) {
        const std::time_t now = Common::DateTimeProvider::UtcNow().ToEpochMilliseconds() / 1000;
        response.set_header("Date", fmt::format("{:%a, %d %b %Y %T} GMT", fmt::gmtime(now)));
    });
    http.set_error_handler([](const httplib::Request&, httplib::Response& response) {
        if (!response.body.empty()) return; // already set by a handler
        response.set_content(R"({"Exception":"FormatException","Message":"Malformed request."})", "application/json");
    });
}

HttpServer::HttpServer(int port, std::function<HttpReply(const HttpRequest&)> handler) : _server(new Server) {
    auto& http = *_server;
    RouteAllRequests(http, std::move(handler));
    http.set_socket_options([](int socket) { // httplib's defaults would let two servers share a port
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    http.set_tcp_nodelay(true); // headers and body are separate writes; avoids a 40 ms delay
    // An idle connection would occupy a thread and delay shutdown.
    http.set_keep_alive_max_count(1);
    http.new_task_queue = [] { return new httplib::ThreadPool(Threads); };

    constexpr auto loopback = "127.0.0.1";
    if (port && !http.bind_to_port(loopback, port))
        throw Common::Exception("Port " + std::to_string(port) + " is taken.");
    http.port = port ? port : http.bind_to_any_port(loopback);
    http.RaiseListenBacklog();
    http.thread = std::thread([&http] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
}

HttpServer::~HttpServer() {
    _server->stop();
    _server->thread.join();
}

int HttpServer::Port() const { return _server->port; }

} // namespace Korvane::Sandbox
