#pragma once
#define CPPHTTPLIB_OPENSSL_SUPPORT // as the installed library was built
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include "common/http/JsonClient.h"
#include <httplib.h>
#include <thread>

/// An HTTP server on a free loopback port. Add its handlers, then start it.
template <class Server = httplib::Server> class LoopbackServer : public Server {
public:
    using Server::Server;
    ~LoopbackServer() {
        Server::stop();
        if (_thread.joinable()) _thread.join();
    }
    void Start() {
        Server::set_tcp_nodelay(true); // headers and body are sent separately: avoids a 40 ms delay
        Server::set_write_timeout(60); // on a busy machine the client may read slowly
        Server::new_task_queue = [] { return new httplib::ThreadPool(64); }; // an idle connection holds a thread
        _port = Server::bind_to_any_port("127.0.0.1");
        _thread = std::thread([this] { Server::listen_after_bind(); });
        for (int i = 0; i < 1000 && !Server::is_running(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }
    Common::JsonClient Client(const std::string& path = "/",
                              Common::TimeSpan timeout = std::chrono::seconds(10)) const {
        return {std::make_unique<Common::HttpTransport>(Address() + path, timeout), "/health"};
    }

private:
    int _port = 0;
    std::thread _thread;
};
