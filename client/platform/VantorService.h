#pragma once
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "client/platform/push/DunmarNotifications.h"
#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client {
class ExponentialBackoffCalculator;
class ITinyMessengerService;

class VantorService : public IVantorService, public Service {
public:
    static constexpr int MaxConnectionAttempts = 3;

    VantorService(const VantorSettings& vantorSettings, const ExponentialBackoffCalculator& backoffCalculator,
                  ITinyMessengerService& messengerService);
    ~VantorService() override;

    Task<> Initialize() override;
    const VantorSettings& Settings() const override { return _settings; }

    ISessionAdapter* SessionAdapter() const override { return _adapters.session.get(); }
    IErasureAdapter* ErasureAdapter() const override { return _adapters.erasure.get(); }
    IAssetsAdapter* AssetAdapter() const override { return _adapters.assets.get(); }
    IAdsAdapter* AdsAdapter() const override { return _adapters.ads.get(); }
    IVantorAnalyticsAdapter* AnalyticsAdapter() const override { return _adapters.analytics.get(); }
    IPushNotificationsAdapter* NotificationsAdapter() const override { return _adapters.notifications.get(); }
    IAppConfigurationAdapter* AppConfigurationAdapter() const override { return _adapters.configuration.get(); }
    Vantor::Billing* VantorBilling() const override { return _adapters.billing.get(); }

    void OpenPrivacyWeb() override;
    Task<bool> HandleRequiredConsents(std::string locale) override;

private:
    Task<> Login();
    void CreateAdapters();
    Task<> InitializeBillingWithRetry();
    Task<> InitializeBilling();

    const VantorSettings& _settings;
    const ExponentialBackoffCalculator& _backoffCalculator;
    ITinyMessengerService& _messengerService;
    Vantor::PlatformClient _platform;
    DunmarNotifications _notifications;
    Subscription _pendingPurchases, _paused, _resumed;

    struct Adapters {
        std::unique_ptr<ISessionAdapter> session;
        std::unique_ptr<IErasureAdapter> erasure;
        std::unique_ptr<IAssetsAdapter> assets;
        std::unique_ptr<IAdsAdapter> ads;
        std::unique_ptr<IVantorAnalyticsAdapter> analytics;
        std::shared_ptr<IPushNotificationsAdapter> notifications;
        std::unique_ptr<IAppConfigurationAdapter> configuration;
        std::unique_ptr<Vantor::Billing> billing;
    } _adapters;
};

} // namespace Korvane::Client
