#pragma once
#include "client/services/resources/IResourceFacade.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IPlayerProfileService;
class PlayerResourceService;

class ResourceFacade : public IResourceFacade {
public:
    ResourceFacade(const Gateway::ApiGatewayClient& gateway, PlayerResourceService& balances,
                   IPlayerProfileService& profile)
        : _gateway(gateway), _balances(balances), _profile(profile) {}

    ResourceModel Get(const std::string& resourceId) override;
    std::vector<ResourceModel> GetAll() override;
    ResourceModel SoftCurrencyResource() override { return Get(Config().SoftCurrencyResourceId); }
    ResourceModel PlayerExperienceResource() override { return Get(Config().PlayerExperienceResourceId); }
    ResourceModel XpPotionResource() override { return Get(Config().XpPotionResourceId); }
    void UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances,
                           AnalyticsEventSource source) override;

private:
    const PlayerResourceConfig& Config();
    ResourceModel ModelOf(std::shared_ptr<const Resource> blueprint) const;

    const Gateway::ApiGatewayClient& _gateway;
    PlayerResourceService& _balances;
    IPlayerProfileService& _profile;
    std::shared_ptr<const PlayerResourceConfig> _config; // read when it is first needed
};

} // namespace Korvane::Client
