#pragma once
#include "client/services/roster/ICharacterService.h"
#include "common/checks/Checks.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IHeroAnalytics;
class IResourceFacade;

class CharacterService : public ServiceBase<Character, Guid, CharacterModel, ICharacterService> {
public:
    CharacterService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics);
    ~CharacterService() override;

    void Initialize() override;
    const Client::LevelingUp& LevelingUp() const override { return *VerifyNotNull(_levelingUp, "LevelingUp"); }
    const Client::Promotion& Promotion() const override { return *VerifyNotNull(_promotion, "Promotion"); }
    const Client::Ascension& Ascension() const override { return *VerifyNotNull(_ascension, "Ascension"); }
    const Client::Unlocking& Unlocking() const override { return *VerifyNotNull(_unlocking, "Unlocking"); }

    std::shared_ptr<CharacterModel> GetByCombatantId(const Guid& combatantId) const override;
    std::shared_ptr<CharacterModel> GetByCharacterId(const Guid& characterId) const override;
    std::shared_ptr<CharacterModel> GetByHeroToken(const std::string& token) const override;
    CharacterModels GetHeroes() const override;
    FixedPoint CalculateCombinedPower(const CharacterModels& heroes) const override;
    FixedPoint GetCollectionPower() const override { return CalculateCombinedPower(GetHeroes()); }
    std::int64_t GetTokensNeededToProgress(const CharacterModel& hero) const override;

private:
    Task<> CacheModelsAsync(Task<Items> items) override;

    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
    IHeroAnalytics& _analytics;
    std::unique_ptr<Client::LevelingUp> _levelingUp;
    std::unique_ptr<Client::Promotion> _promotion;
    std::unique_ptr<Client::Ascension> _ascension;
    std::unique_ptr<Client::Unlocking> _unlocking;
};

} // namespace Korvane::Client
