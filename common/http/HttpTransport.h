#pragma once
#include "common/errors/Errors.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include <memory>
#include <optional>
#include <string>

namespace Common {

struct WebRequest {
    std::string Uri; // absolute, or relative to the address of the server
    std::string Method = "GET";
    std::optional<std::string> Content; // JSON text
    OrderedMap<std::string, std::string> Headers;
    std::optional<TimeSpan> Timeout; // instead of the client's own
};

struct HttpResponse {
    int Status = 0;
    std::string StatusText;
    OrderedMap<std::string, std::string> Headers; // their names in lower case
    std::string Body;

    bool IsSuccess() const { return Status >= 200 && Status < 300; }
};

/// A reply record that derives this also gets the response from which it was read.
struct IResponse {
    HttpResponse HttpResponseMessage;
};

/// Makes any text part of an address.
std::string EscapeUri(const std::string& text);

/// The server could not be reached, or there was no complete reply from it.
struct ConnectionException : Exception {
    using Exception::Exception;
};

/// Plain HTTP to one server. It keeps its connections open, and any number of threads may send at once.
class HttpTransport {
public:
    /// Replies beyond this size fail.
    static constexpr std::size_t MaxReply = 64 << 20;

    /// Relative addresses are resolved as a browser does: end the path with "/" to stay below it. The timeout is that
    /// of a whole request, redirects and all.
    HttpTransport(std::string baseAddress, TimeSpan timeout);
    ~HttpTransport();

    /// Blocks until there is a reply, whatever its status. Sends the request once: after a ConnectionException or a
    /// TimeoutException nobody knows whether the server has served it.
    HttpResponse Send(const WebRequest& request);

private:
    class Connections;
    const std::string _baseAddress;
    const TimeSpan _timeout;
    std::unique_ptr<Connections> _connections;
};

} // namespace Common
