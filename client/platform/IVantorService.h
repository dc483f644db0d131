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

/// The publisher's cloud platform: player identity, billing and remote configuration.
class IVantorService {
public:
    virtual ~IVantorService() = default;

    /// Logs the player in and initializes billing, with retries and progress messages on the loading screen. Never
    /// completes if the network stays down. Throws a LoginFailedException for a banned or deleted player. A second call
    /// starts over.
    virtual Task<> Initialize() = 0;

    virtual const VantorSettings& Settings() const = 0;

    // ---- null until `Initialize` has created them
    virtual ISessionAdapter* SessionAdapter() const = 0;
    virtual IErasureAdapter* ErasureAdapter() const = 0;
    virtual IAssetsAdapter* AssetAdapter() const = 0;
    virtual IAdsAdapter* AdsAdapter() const = 0;
    virtual IVantorAnalyticsAdapter* AnalyticsAdapter() const = 0;
    virtual IPushNotificationsAdapter* NotificationsAdapter() const = 0;
    virtual IAppConfigurationAdapter* AppConfigurationAdapter() const = 0;
    /// The low-level billing client. Features buy through `IBillingAdapter`.
    virtual Vantor::Billing* VantorBilling() const = 0;

    /// Opens the privacy page in the browser. Does nothing before the platform is initialized.
    virtual void OpenPrivacyWeb() = 0;
    /// Shows the terms of service unless already accepted. Returns whether they are accepted.
    virtual Task<bool> HandleRequiredConsents(std::string locale) = 0;
};

} // namespace Korvane::Client
