#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallTutorial(Common::Container& container);
void RegisterTutorial(); // what content may name

} // namespace Korvane::Client
