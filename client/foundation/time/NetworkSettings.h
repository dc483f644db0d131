#pragma once
#include "engine/assets/Asset.h"

namespace Korvane::Client {

/// "Settings/NetworkSettings"
struct NetworkSettings : Engine::Asset {
    std::string TimeServer;           // "host" or "host:port"; without one, the gateway's replies tell the time
    std::string ProbeUrl = "/health"; // answers with a success when the internet is there; may be one of the gateway
    BOOST_DESCRIBE_CLASS(NetworkSettings, (Engine::Asset), (TimeServer, ProbeUrl), (), ())
};

} // namespace Korvane::Client
