#pragma once
#include "engine/assets/Asset.h"

namespace Korvane::Client {

/// "Settings/NetworkSettings". Who plays against a gateway on the same machine needs neither: the two share a clock,
/// and the probe asks the gateway.
struct NetworkSettings : Engine::Asset {
    std::string TimeServer; // host, or host:port; none: the device's time holds
    std::string ProbeUrl;   // answers with a success when the internet can be reached
    BOOST_DESCRIBE_CLASS(NetworkSettings, (Engine::Asset), (TimeServer, ProbeUrl), (), ())
};

} // namespace Korvane::Client
