#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallTimekeeper(Common::Container& container);
void InstallCombat(Common::Container& container);
void RegisterCombat(); // what content may name

} // namespace Korvane::Client
