#include "client/platform/VantorService.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/ConnectionRetries.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/adapters/IAdsAdapter.h"
#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "client/platform/adapters/IErasureAdapter.h"
#include "client/platform/adapters/SessionAdapter.h"
#include "client/platform/push/PushNotificationsAdapter.h"
#include "client/platform/vantor/Analytics.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/Assets.h"
#include "client/platform/vantor/Dialogs.h"
#include "common/tasks/Waits.h"
#include "engine/frame/World.h"
#include <fmt/format.h>

namespace Korvane::Client {

/// Only phones have a messaging service, and there is no build for them.
static std::unique_ptr<IMessagingService> CreateMessagingService(DunmarNotifications&) { return nullptr; }

VantorService::VantorService(const VantorSettings& vantorSettings,
                             const ExponentialBackoffCalculator& backoffCalculator,
                             ITinyMessengerService& messengerService)
    : _settings(vantorSettings), _backoffCalculator(backoffCalculator), _messengerService(messengerService),
      _platform(vantorSettings.IdentityServerAddress), _notifications(CreateMessagingService) {}
VantorService::~VantorService() = default;

static void LogMilestone(const std::string& text) { Log::Instance().Info("<color=#FFC66D>" + text + "</color>"); }

Task<> VantorService::Initialize() {
    Log::Instance().Info("[VantorService] Using vantor id " + _settings.ClientId);
    _adapters = {};
    Vantor::Application::Get().Initialize(_settings.PublisherName, _settings.ProductName);
    _paused = Engine::World::Get().Paused.Subscribe([] { Vantor::Application::Get().Suspend(); });
    _resumed = Engine::World::Get().Resumed.Subscribe([] { Vantor::Application::Get().Activate(); });
    LogMilestone("Vantor Initialized!");
    _adapters.session =
        std::make_unique<Client::SessionAdapter>(_platform, _settings, _backoffCalculator, _messengerService);
    LogMilestone("SessionAdapter Initialized!");
    co_await Login();
    CreateAdapters();
    co_await InitializeBillingWithRetry();
}

Task<> VantorService::Login() {
    const auto status = co_await _adapters.session->Login();
    if (status != VantorLoginStatus::Success) {
        Vantor::Application::Get().DisableInternalLogger();
        throw LoginFailedException(fmt::format("Vantor login failed, {}", NameOf(status)));
    }
    LogMilestone("Vantor Session Authenticated!");
    LogMilestone("PlayerId: " + _adapters.session->GetPlayerId());
}

void VantorService::CreateAdapters() {
    _adapters.erasure = std::make_unique<Client::ErasureAdapter>(_platform);
    _adapters.assets = std::make_unique<Vantor::Assets>(_platform, _settings.ClientId);
    _adapters.ads = std::make_unique<Client::AdsAdapter>(std::make_unique<Vantor::Ads>(_platform),
                                                         _settings.AdsSettings.InterstitialSurveyId);
    _adapters.analytics = std::make_unique<Vantor::Analytics>(_platform);
    _adapters.notifications = std::make_shared<PushNotificationsAdapter>(_platform, _notifications);
    _adapters.notifications->Initialize();
    _adapters.configuration = std::make_unique<Client::AppConfigurationAdapter>(_platform, _settings.Secret);
}

Task<> VantorService::InitializeBillingWithRetry() {
    _messengerService.Publish(LoadingEventMessage("Initializing systems..."));
    for (int retry = 0; retry < MaxConnectionAttempts; ++retry) {
        try {
            co_return co_await InitializeBilling();
        } catch (const BillingOperationFailedException&) {
            Log::Instance().Error(fmt::format("[VantorService] Initialize Billing failed (RetryCount] = {})", retry),
                                  std::current_exception());
        }
        co_await RealTimeDelay(_backoffCalculator.CalculateExponentialBackoffDelay(retry));
    }
    co_await GiveUpConnecting(_messengerService);
}

Task<> VantorService::InitializeBilling() {
    _adapters.billing = std::make_unique<Vantor::Billing>(_platform, _settings.BillingProvider);
    _pendingPurchases =
        _adapters.billing->PendingPurchaseSucceeded.Subscribe([](const Vantor::Billing::PurchaseInfo& purchase) {
            Log::Instance().Info("[VantorService] Purchase succeeded (Initialize Billing): " +
                                 purchase.Product.VirtualProductName);
        });
    try {
        co_await _adapters.billing->Initialize();
    } catch (const Vantor::Error& error) {
        throw BillingOperationFailedException(
            fmt::format("[VantorService] Failed to initialize Billing service: {} - {}", error.Reason, error.what()));
    }
}

void VantorService::OpenPrivacyWeb() {
    if (_adapters.session) Vantor::PrivacyWeb::OpenCustom(_adapters.session->Service(), "en-US");
}

Task<bool> VantorService::HandleRequiredConsents(std::string locale) {
    using enum Vantor::TosDialog::TosState;
    Vantor::TosDialog dialog(std::move(locale));
    try {
        co_return dialog.Initialize() == TosStateAccepted || co_await dialog.Show() == TosStateAccepted;
    } catch (const Vantor::Error& error) {
        Log::Instance().Error(
            fmt::format("[VantorService] failed to initialise TosDialog: {} - {}", error.Reason, error.what()));
        co_return false;
    }
}

} // namespace Korvane::Client
