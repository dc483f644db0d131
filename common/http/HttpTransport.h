#pragma once
#include "common/errors/Errors.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace Common {

struct WebRequest {
    std::string Uri; // absolute, or relative to the address of the server
    std::string Method = "GET";
    std::optional<std::string> Content; // JSON text
    OrderedMap<std::string, std::string> Headers;
    std::optional<TimeSpan> Timeout;                           // overrides the client's timeout
    std::function<void(std::size_t bytesReceived)> OnProgress; // on the sending thread; must not throw
};

struct HttpResponse {
    int Status = 0;
    std::string StatusText;
    OrderedMap<std::string, std::string> Headers; // names in lower case
    std::string Body;

    bool IsSuccess() const { return Status >= 200 && Status < 300; }
    /// The server's time when it answered, in whole seconds. Absent if it gave none.
    std::optional<DateTime> Date() const;
};

/// A response record derived from this also receives the raw HTTP response.
struct IResponse {
    HttpResponse HttpResponseMessage;
};

/// Percent-encodes a URI component.
std::string EscapeUri(const std::string& text);

/// The server could not be reached, or its response was incomplete.
struct ConnectionException : Exception {
    using Exception::Exception;
};

/// Plain HTTP to one server, with keep-alive connections. Thread-safe.
class HttpTransport {
public:
    /// Larger responses fail.
    static constexpr std::size_t MaxResponseSize = 64 << 20;

    /// Relative URIs are resolved as in a browser: end the base path with "/" to stay below it. A request fails after
    /// the timeout without any progress, so on a slow line a large reply may take longer, but never thirty times as
    /// long.
    HttpTransport(std::string baseAddress, TimeSpan timeout);
    ~HttpTransport();

    /// Blocks until there is a response, whatever its status. Never retries: after a ConnectionException or a
    /// TimeoutException it is unknown whether the server processed the request.
    HttpResponse Send(const WebRequest& request);

private:
    class ConnectionPool;
    const std::string _baseAddress;
    const TimeSpan _timeout;
    std::unique_ptr<ConnectionPool> _connections;
};

} // namespace Common
