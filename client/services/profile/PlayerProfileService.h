#pragma once
#include "client/services/profile/IPlayerProfileService.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
class IDateTimeService;

class PlayerProfileService : public IPlayerProfileService {
public:
    PlayerProfileService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                         const IDateTimeService& clock);
    ~PlayerProfileService() override;

    PlayerProfileModel& Model() override { return _model; }
    const Client::Leveling& Leveling() const override;
    Task<> InitializeAsync(IResourceFacade& resources, std::shared_ptr<const PlayerLevelingConfig> config) override;
    Task<bool> TryLevelUp() override;
    Task<bool> SelectName(std::string name) override;
    Task<> UpdatePlayerProfileAsync() override;
    bool OwnsBattlePass() const override;
    DateTime LocalTime() const override;
    DateTime EndOfDay() const override;

private:
    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    const IDateTimeService& _clock;
    PlayerProfileModel _model;
    std::unique_ptr<Client::Leveling> _leveling;
    bool _isLevelingUp = false;
};

} // namespace Korvane::Client
