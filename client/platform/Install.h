#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Registers the platform's asset types.
void RegisterPlatform();
void InstallVantor(Common::Container& container);
/// The path provider and the downloader for the `AssetSource` of the settings.
void InstallAssetSource(Common::Container& container);
/// Resolve a `SessionAnalyticsController` after start-up to begin reporting session events.
void InstallAnalytics(Common::Container& container);
/// For phones. The desktop shows no local notifications, so the app does not call it.
void InstallNotifications(Common::Container& container);

} // namespace Korvane::Client
