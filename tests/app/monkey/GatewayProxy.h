#pragma once
#include "common/http/HttpTransport.h"
#include "sandbox/server/HttpServer.h"
#include <condition_variable>
#include <mutex>
#include <vector>

namespace Korvane::Client {

/// A network between the game and its gateway that a test can slow down or cut. It records what the gateway refuses.
class GatewayProxy {
public:
    enum class Mode {
        Normal,
        HoldsReplies,  // requests are carried out, but answered only when the mode changes
        LosesRequests, // nothing reaches the gateway
        LosesReplies   // requests are carried out, but the game is told that they failed
    };
    /// Both the code and the message of the error that the game gets for a lost request or reply.
    static constexpr const char* Outage = "SimulatedOutage";

    explicit GatewayProxy(std::string gatewayAddress);
    ~GatewayProxy();

    std::string Address() const;
    Mode mode() const;
    void SetMode(Mode mode);
    /// The refused requests since the last call, each with the gateway's reply.
    std::vector<std::string> TakeRefusals();

private:
    Sandbox::HttpReply Forward(const Sandbox::HttpRequest& request);

    Common::HttpTransport _gateway;
    mutable std::mutex _mutex;
    std::condition_variable _modeChanged;
    Mode _mode = Mode::Normal;
    std::vector<std::string> _refusals;
    Sandbox::HttpServer _server; // last: its threads use the members above
};

} // namespace Korvane::Client
