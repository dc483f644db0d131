#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Resolve a `SessionAnalyticsController` after start-up to begin reporting session events.
void InstallPlatform(Common::Container& container);
/// Registers the platform's components and asset types.
void RegisterPlatform();
/// For phones. The desktop shows no local notifications, so the app does not call it.
void InstallNotifications(Common::Container& container);

} // namespace Korvane::Client
