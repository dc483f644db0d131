#include "client/platform/vantor/PushNotifications.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/checks/Checks.h"

namespace Korvane::Client::Vantor {

struct DeviceRequest {
    std::string messageToken, type = "FCM";
};
BOOST_DESCRIBE_STRUCT(DeviceRequest, (), (messageToken, type))

struct FeedbackRequest {
    std::string providerType = "FCM";
};
BOOST_DESCRIBE_STRUCT(FeedbackRequest, (), (providerType))

PushNotifications::PushNotifications(PlatformClient& platform, std::string deviceToken)
    : _platform(platform), _deviceToken(VerifyNotEmpty(deviceToken, "deviceToken")) {}

Task<> PushNotifications::RegisterDevice() {
    co_await _platform.Call(RequestBuilder::Post("push2/1/devices/register", DeviceRequest{_deviceToken}));
}

Task<> PushNotifications::UnregisterDevice() {
    co_await _platform.Call(RequestBuilder::Post("push2/1/devices/unregister"));
}

Task<> PushNotifications::NotificationClicked(std::string campaignId) {
    co_await _platform.Call(
        RequestBuilder::Post("push2/2/campaigns/" + EscapeUri(campaignId) + "/feedback", FeedbackRequest()));
}

} // namespace Korvane::Client::Vantor
