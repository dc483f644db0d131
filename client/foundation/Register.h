#pragma once

namespace Korvane::Client {

/// Makes the foundation's components and settings known to content.
void RegisterFoundation();
void RegisterScreens(); // a part of it

} // namespace Korvane::Client
