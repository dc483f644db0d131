#pragma once
#include "sandbox/LocalGateway.h"

namespace Korvane {

/// For a gateway on this machine, with what the program and its settings give. Needs a world.
Sandbox::GatewayOptions LocalGatewayOptions();

} // namespace Korvane
