#pragma once
#include "sandbox/server/Endpoint.h"
#include <span>

namespace Korvane::Sandbox {

/// One of the two backends that share the server.
struct Service {
    std::string_view Path; // what its requests begin with
    std::span<const Endpoint> Endpoints;
    const std::string& (*TokenOf)(const Player& player); // which signed-in clients send
    std::string (*Describe)(const Refusal& refusal);
};

Service GatewayService();
Service PlatformService();

} // namespace Korvane::Sandbox
