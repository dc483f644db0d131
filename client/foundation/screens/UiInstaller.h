/*
 * Declares the function that registers the UI services with a container.
 */
#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallUi(Common::Container& container);

} // namespace Korvane::Client
