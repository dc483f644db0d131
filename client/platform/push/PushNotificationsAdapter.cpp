#include "client/platform/push/PushNotificationsAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client {

struct DeviceRequest {
    std::string messageToken, type = "FCM";
};
BOOST_DESCRIBE_STRUCT(DeviceRequest, (), (messageToken, type))

struct FeedbackRequest {
    std::string providerType = "FCM";
};
BOOST_DESCRIBE_STRUCT(FeedbackRequest, (), (providerType))

void PushNotificationsAdapter::Initialize() {
    if (_pushServiceInitialized) return;
    try {
        _notifications.Register(shared_from_this());
    } catch (const NotSupportedException& error) {
        Log::Instance().Info("[OstrelManager::RegisterToPushService] - Not available here: " +
                             std::string(error.what()));
    }
}

void PushNotificationsAdapter::OnTokenReceived(const std::string& deviceToken, bool isEnabled) {
    Log::Instance().Info("[OstrelManager::RegisterToPushService] - Device registered to push service.");
    RegisterPushDevice(deviceToken, isEnabled);
}

void PushNotificationsAdapter::OnNotification(const std::string& payload) {
    Log::Instance().Info("[OstrelManager::RegisterToPushService] - Push message received. Payload size: " +
                         std::to_string(payload.size()));
    HandlePushMessage(payload);
}

void PushNotificationsAdapter::OnError(ErrorType, const std::string& message) {
    Log::Instance().Error("[OstrelManager::RegisterToPushService] - Failed to get device token. Error : " + message);
}

Task<> PushNotificationsAdapter::RegisterPushDevice(std::string token, bool isEnabled) {
    try {
        if (isEnabled)
            co_await _platform.Call(RequestBuilder::Post("push2/1/devices/register", DeviceRequest{token}));
        else
            co_await _platform.Call(RequestBuilder::Post("push2/1/devices/unregister"));
        _pushServiceInitialized = true;
        Log::Instance().Info(isEnabled ? "[OstrelManager::RegisterDevice] - Successfully registered to Vantor Push!"
                                       : "[OstrelManager::UnregisterDevice] - Success");
    } catch (const Vantor::Error& error) {
        Log::Instance().Error((isEnabled ? "[OstrelManager::RegisterDevice] - Failed to register to Vantor Push: "
                                         : "[OstrelManager::UnregisterDevice] - Failed: ") +
                              std::string(error.what()));
    }
}

void PushNotificationsAdapter::HandlePushMessage(const std::string& message) {
    json::error_code invalid;
    const auto payload = json::parse(message, invalid);
    if (!payload.is_object()) return Log::Instance().Warning("[OstrelManager::HandlePushMessage] - hash table is null");
    const auto* campaignId = payload.get_object().if_contains("campaignId");
    const auto* clicked = payload.get_object().if_contains("clicked");
    const bool isClick = clicked && clicked->is_bool() && clicked->get_bool();
    if (isClick && campaignId && campaignId->is_string() && !campaignId->get_string().empty())
        ReportPushClick(std::string(campaignId->get_string()));
}

Task<> PushNotificationsAdapter::ReportPushClick(std::string campaignId) {
    Log::Instance().Info("[OstrelManager::HandlePushMessage] - Reporting click");
    try {
        co_await _platform.Call(
            RequestBuilder::Post("push2/2/campaigns/" + EscapeUri(campaignId) + "/feedback", FeedbackRequest()));
        Log::Instance().Info("[OstrelManager::HandlePushMessage] - Click reported for campaign " + campaignId);
    } catch (const Vantor::Error& error) {
        Log::Instance().Error("[OstrelManager::HandlePushMessage] - Failed to report click for campaign " + campaignId +
                              " + Error: " + error.what());
    }
}

} // namespace Korvane::Client
