#pragma once

namespace Korvane::Client {

/// Makes the foundation's components and settings known to content.
void RegisterFoundation();

} // namespace Korvane::Client
