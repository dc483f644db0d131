#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Makes the platform's settings known to content.
void RegisterPlatform();
void InstallVantor(Common::Container& container);
/// Once the start-up is over, ask the container for a `SessionAnalyticsController`: it reports from then on.
void InstallAnalytics(Common::Container& container);
/// The app doesn't tell anything yet while it sleeps: nobody calls this.
void InstallNotifications(Common::Container& container);

} // namespace Korvane::Client
