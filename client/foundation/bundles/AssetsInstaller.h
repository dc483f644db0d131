#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallAssets(Common::Container& container);

} // namespace Korvane::Client
