#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// The collection with its pip, the hero screen, and the information and mastery dialogs.
void InstallHeroScreens(Common::Container& container);
void RegisterHeroScreens();

} // namespace Korvane::Client
