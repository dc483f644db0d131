#pragma once
#include "client/heroes/profile/IPlayerProfileService.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {

class PlayerProfileService : public IPlayerProfileService, public Service {
public:
    PlayerProfileService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient);
    ~PlayerProfileService() override;

    PlayerProfileModel& Model() override { return _model; }
    const Client::Leveling& Leveling() const override;
    Task<> InitializeAsync(IResourceFacade& resources, std::shared_ptr<const PlayerLevelingConfig> config) override;
    Task<bool> TryLevelUp() override;
    Task<bool> SelectName(std::string name) override;
    Task<> UpdatePlayerProfileAsync() override;
    bool OwnsBattlePass() const override;

private:
    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    PlayerProfileModel _model;
    std::unique_ptr<Client::Leveling> _leveling;
};

} // namespace Korvane::Client
