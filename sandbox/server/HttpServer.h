#pragma once
#include "common/lists/OrderedMap.h"
#include <functional>
#include <memory>
#include <string>

namespace Korvane::Sandbox {

struct HttpRequest {
    std::string Method, Path; // without the first "/"
    Common::OrderedMap<std::string, std::string> Query;
    std::string Bearer; // the token, empty when there is none
    std::string Body;
    std::string Host;
    bool HasOrigin = false; // browsers send that header with a page's requests
};

struct HttpReply {
    int Status = 200;
    std::string Body;
    std::string ContentType = "application/json";
    Common::OrderedMap<std::string, std::string> Headers;
};

/// A multi-threaded loopback server. The destructor waits for running requests.
class HttpServer {
public:
    /// Takes any free port when it is 0. Throws a `Common::Exception` when the port is taken.
    HttpServer(int port, std::function<HttpReply(const HttpRequest&)> handler);
    ~HttpServer();

    int Port() const;

private:
    struct Server;
    const std::unique_ptr<Server> _server;
};

} // namespace Korvane::Sandbox
