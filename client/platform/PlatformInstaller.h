#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Makes the platform's settings known to content.
void RegisterPlatform();
void InstallVantor(Common::Container& container);

} // namespace Korvane::Client
