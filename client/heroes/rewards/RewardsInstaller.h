#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Binds the rewards screen's presenter and all reward item factories.
void InstallRewards(Common::Container& container);
/// Registers the components that content may name.
void RegisterRewards();

} // namespace Korvane::Client
