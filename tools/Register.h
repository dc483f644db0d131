#pragma once

namespace Korvane::Tools {

/// Registers the components and assets of the developer tools.
void RegisterTools();

} // namespace Korvane::Tools
