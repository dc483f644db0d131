#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallWidgets(Common::Container& container);
/// Registers the components that content may name.
void RegisterWidgets();

} // namespace Korvane::Client
