#pragma once

namespace Korvane::Client {

/// Tells the platform where to push messages to, and which of them the player has tapped. It needs a phone; elsewhere
/// it stays silent.
class IPushNotificationsAdapter {
public:
    virtual ~IPushNotificationsAdapter() = default;
    virtual void Initialize() = 0;
};

} // namespace Korvane::Client
