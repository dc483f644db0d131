#pragma once
#include "client/foundation/gates/FeatureGates.h"
#include "client/platform/adapters/IVantorAdapter.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
namespace Vantor {
class AppConfiguration;
}

/// What is configured from afar.
struct AppConfigurationModel {
    bool ForceFlushCache = false;
    std::vector<FeatureGateOverride> FeatureGates;
};
BOOST_DESCRIBE_STRUCT(AppConfigurationModel, (), (ForceFlushCache, FeatureGates))

class IAppConfigurationAdapter : public IVantorAdapter<Vantor::AppConfiguration> {
public:
    /// The last one fetched; null before.
    virtual const std::shared_ptr<const AppConfigurationModel>& ConfigurationModel() const = 0;
    /// Null when it cannot be fetched. It never fails.
    virtual Task<std::shared_ptr<const AppConfigurationModel>> Fetch() = 0;
};

} // namespace Korvane::Client
