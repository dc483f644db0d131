#include "sandbox/server/HttpServer.h"
#include "common/errors/Errors.h"
#define CPPHTTPLIB_OPENSSL_SUPPORT // as the installed library was built
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <chrono>
#include <httplib.h>
#include <thread>

namespace Korvane::Sandbox {

static constexpr std::size_t MaxBody = 1 << 20, Threads = 16;
static constexpr std::chrono::seconds MaxTime(30); // for a whole body, however small its parts are

struct HttpServer::Server : httplib::Server {
    /// Its own queue holds five connections. Who finds it full tries again after a second.
    void LetManyWait() { ::listen(svr_sock_, 128); }

    std::thread thread;
    int port = 0;
};

static HttpRequest Read(const httplib::Request& request) {
    HttpRequest read{request.method, request.path.substr(1)};
    for (const auto& [name, value] : request.params) read.Query[name] = value;
    constexpr std::string_view scheme = "Bearer ";
    if (const auto authorization = request.get_header_value("Authorization"); authorization.starts_with(scheme))
        read.Bearer = authorization.substr(scheme.size());
    return read;
}

HttpServer::HttpServer(int port, std::function<HttpReply(const HttpRequest&)> answer) : _server(new Server) {
    auto& http = *_server;
    const auto respond = [answer = std::move(answer)](const HttpRequest& request, httplib::Response& response) {
        auto reply = answer(request);
        if (reply.Status != 200) response.status = reply.Status; // else it says itself whether it sends a part only
        response.set_content(std::move(reply.Body), reply.ContentType);
    };
    const auto plain = [=](const httplib::Request& request, httplib::Response& response) {
        respond(Read(request), response);
    };
    // The server's own limit knows only the length that a request names, not what it unpacks to.
    const auto withBody = [=](const httplib::Request& request, httplib::Response& response,
                              const httplib::ContentReader& content) {
        auto read = Read(request);
        const auto end = std::chrono::steady_clock::now() + MaxTime;
        std::size_t size = 0; // what is too long is read to its end, or the answer would not arrive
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
    http.set_error_handler([](const httplib::Request&, httplib::Response& response) {
        if (!response.body.empty()) return; // ours
        response.set_content(R"({"Exception":"FormatException","Message":"Malformed request."})", "application/json");
    });
    http.set_socket_options([](int socket) { // its own would let two servers share a port
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    http.set_tcp_nodelay(true); // it sends head and body apart, and would wait 40 ms between them
    // An idle connection would hold a thread, and the server's end up.
    http.set_keep_alive_max_count(1);
    http.new_task_queue = [] { return new httplib::ThreadPool(Threads); };

    constexpr auto here = "127.0.0.1";
    if (port && !http.bind_to_port(here, port)) throw Common::Exception("Port " + std::to_string(port) + " is taken.");
    http.port = port ? port : http.bind_to_any_port(here);
    http.LetManyWait();
    http.thread = std::thread([&http] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
}

HttpServer::~HttpServer() {
    _server->stop();
    _server->thread.join();
}

int HttpServer::Port() const { return _server->port; }

} // namespace Korvane::Sandbox
