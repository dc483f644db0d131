#pragma once

namespace Korvane::Client {

/// Registers the device for push messages and reports tapped messages. Does nothing without a native messaging service.
class IPushNotificationsAdapter {
public:
    virtual ~IPushNotificationsAdapter() = default;
    virtual void Initialize() = 0;
};

} // namespace Korvane::Client
