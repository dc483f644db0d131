#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;

struct VantorSettings;
class IAdsAdapter;
class IAppConfigurationAdapter;
class IAssetsAdapter;
class IErasureAdapter;
class IPushNotificationsAdapter;
class ISessionAdapter;
class IVantorAnalyticsAdapter;
namespace Vantor {
class Billing;
}

/// The maker's cloud platform: who the player is, what the store sells, what is configured from afar.
class IVantorService {
public:
    virtual ~IVantorService() = default;

    /// Logs the player in and opens the store. It tries several times and tells the loading screen what it does; when
    /// the network stays away it never ends. Throws a LoginFailedException for a player who is banned or gone. A second
    /// call begins anew.
    virtual Task<> Initialize() = 0;

    virtual const VantorSettings& Settings() const = 0;

    // ---- null until `Initialize` has come that far
    virtual ISessionAdapter* SessionAdapter() const = 0;
    virtual IErasureAdapter* ErasureAdapter() const = 0;
    virtual IAssetsAdapter* AssetAdapter() const = 0;
    virtual IAdsAdapter* AdsAdapter() const = 0;
    virtual IVantorAnalyticsAdapter* AnalyticsAdapter() const = 0;
    virtual IPushNotificationsAdapter* NotificationsAdapter() const = 0;
    virtual IAppConfigurationAdapter* AppConfigurationAdapter() const = 0;
    /// The store itself. Features buy through `IBillingAdapter`.
    virtual Vantor::Billing* VantorBilling() const = 0;

    /// In the browser. Does nothing before the platform has started.
    virtual void OpenPrivacyWeb() = 0;
    /// Shows the terms of service unless they have been accepted. True when they are.
    virtual Task<bool> HandleRequiredConsents(std::string locale) = 0;
};

} // namespace Korvane::Client
