#include "client/platform/push/PushNotificationsAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/vantor/PlatformClient.h"
#include "client/platform/vantor/PushNotifications.h"
#include "common/conversions/Utf8.h"

namespace Korvane::Client {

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
                         std::to_string(CountCharacters(payload)));
    HandlePushMessage(payload);
}

void PushNotificationsAdapter::OnError(ErrorType, const std::string& message) {
    Log::Instance().Error("[OstrelManager::RegisterToPushService] - Failed to get device token. Error : " + message);
}

Task<> PushNotificationsAdapter::RegisterPushDevice(std::string token, bool isEnabled) {
    const auto service = _service = std::make_shared<Vantor::PushNotifications>(_platform, token);
    Log::Instance().Info("[OstrelManager::RegisterPushDevice] - Reporting the device to Vantor Push.");
    try {
        co_await (isEnabled ? service->RegisterDevice() : service->UnregisterDevice());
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
    boost::system::error_code invalid;
    const auto payload = json::parse(message, invalid);
    if (!payload.is_object()) return Log::Instance().Warning("[OstrelManager::HandlePushMessage] - hash table is null");
    const auto* campaignId = payload.get_object().if_contains("campaignId");
    const auto* clicked = payload.get_object().if_contains("clicked");
    const bool isClick = clicked && clicked->is_bool() && clicked->get_bool();
    if (!isClick || !campaignId || !campaignId->is_string() || campaignId->get_string().empty()) return;
    if (!_service) return Log::Instance().Warning("[OstrelManager::HandlePushMessage] - Service is null");
    ReportPushClick(std::string(campaignId->get_string()));
}

Task<> PushNotificationsAdapter::ReportPushClick(std::string campaignId) {
    Log::Instance().Info("[OstrelManager::HandlePushMessage] - Reporting click");
    try {
        co_await _service->NotificationClicked(campaignId);
        Log::Instance().Info("[OstrelManager::HandlePushMessage] - Click reported for campaign " + campaignId);
    } catch (const Vantor::Error& error) {
        Log::Instance().Error("[OstrelManager::HandlePushMessage] - Failed to report click for campaign " + campaignId +
                              " + Error: " + error.what());
    }
}

} // namespace Korvane::Client
