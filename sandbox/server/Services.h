#pragma once
#include "sandbox/server/Endpoint.h"
#include <span>

namespace Korvane::Sandbox {

/// One of the two backends that share the server.
struct Service {
    std::string_view Path; // path prefix
    std::span<const Endpoint> Endpoints;
    const std::string& (*TokenOf)(const Player& player); // the expected bearer token
    std::string (*FormatError)(const RequestError& error);
};

Service GatewayService();
Service PlatformService();

} // namespace Korvane::Sandbox
