#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallAudio(Common::Container& container);
void RegisterAudio(); // what content may name

} // namespace Korvane::Client
