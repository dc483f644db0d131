#pragma once
#include "client/foundation/Model.h"
#include "common/tasks/Task.h"
#include "model/platform/FeatureGateOverride.h"

namespace Korvane::Client {
namespace Vantor {
class PlatformClient;
}

/// The remote configuration.
struct AppConfigurationModel {
    bool ForceFlushCache = false;
    std::vector<FeatureGateOverride> FeatureGates;
};
BOOST_DESCRIBE_STRUCT(AppConfigurationModel, (), (ForceFlushCache, FeatureGates))

class IAppConfigurationAdapter {
public:
    virtual ~IAppConfigurationAdapter() = default;
    /// The last fetched configuration; null before the first fetch.
    virtual std::shared_ptr<const AppConfigurationModel> ConfigurationModel() const = 0;
    /// Returns null on failure; never throws.
    virtual Task<std::shared_ptr<const AppConfigurationModel>> Fetch() = 0;
};

class AppConfigurationAdapter : public IAppConfigurationAdapter, public CoroutineOwner {
public:
    /// A configuration that isn't signed with the client's secret is refused.
    AppConfigurationAdapter(Vantor::PlatformClient& platform, std::string secret)
        : _platform(platform), _secret(std::move(secret)) {}
    std::shared_ptr<const AppConfigurationModel> ConfigurationModel() const override { return _model; }
    Task<std::shared_ptr<const AppConfigurationModel>> Fetch() override;

private:
    Vantor::PlatformClient& _platform;
    const std::string _secret;
    std::shared_ptr<const AppConfigurationModel> _model;
};

} // namespace Korvane::Client
