#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallLabyrinth(Common::Container& container);
void RegisterLabyrinth();

} // namespace Korvane::Client
