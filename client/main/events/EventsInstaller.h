#pragma once

namespace Korvane::Client {

/// Registers the components and asset types of the event screens.
void RegisterEvents();

} // namespace Korvane::Client
