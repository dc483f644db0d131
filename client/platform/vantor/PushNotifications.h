#pragma once
#include "common/tasks/Task.h"
#include <memory>
#include <string>

namespace Korvane::Client::Vantor {
using namespace Common;
class PlatformClient;

/// The platform's push messages to this device. Failures throw an Error.
class PushNotifications : public std::enable_shared_from_this<PushNotifications> {
public:
    /// Throws an ArgumentException for an empty token.
    PushNotifications(PlatformClient& platform, std::string deviceToken);

    Task<> RegisterDevice();
    Task<> UnregisterDevice();
    /// Reports that the player has tapped a campaign's message.
    Task<> NotificationClicked(std::string campaignId);

private:
    PlatformClient& _platform;
    const std::string _deviceToken;
};

} // namespace Korvane::Client::Vantor
