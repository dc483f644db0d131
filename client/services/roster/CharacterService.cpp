#include "client/services/roster/CharacterService.h"
#include "client/services/progression/Ascension.h"
#include "client/services/progression/LevelingUp.h"
#include "client/services/progression/Promotion.h"
#include "client/services/progression/Unlocking.h"
#include "common/lists/Lists.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/PlayerClients.h"
#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/predicate.hpp>
#include <boost/algorithm/string/trim.hpp>

namespace Korvane::Client {

CharacterService::CharacterService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources,
                                   IHeroAnalytics& analytics)
    : ServiceBase(*gateway.Blueprints().CharacterRepository), _gateway(gateway), _resources(resources),
      _analytics(analytics) {}
CharacterService::~CharacterService() = default;

void CharacterService::Initialize() {
    _ascension = std::make_unique<Client::Ascension>(_gateway, _resources, _analytics);
    _levelingUp = std::make_unique<Client::LevelingUp>(_gateway, _resources, _analytics);
    _promotion = std::make_unique<Client::Promotion>(_gateway, _resources, _analytics);
    _unlocking = std::make_unique<Client::Unlocking>(_gateway, _resources, _analytics);
}

Task<> CharacterService::CacheModelsAsync(Task<Items> items) {
    const auto combatants = _gateway.PlayerCombatants().GetPlayerCombatantsAsync();
    co_await WhenAll({items, combatants});
    const auto owned = combatants.Result();
    for (const auto& blueprint : items.Result()) {
        const auto combatant = FindOrNull(owned, blueprint->Id, &PlayerCombatant::CharacterId);
        AddModel(blueprint->Id, std::make_shared<CharacterModel>(blueprint, combatant));
    }
}

std::shared_ptr<CharacterModel> CharacterService::GetByCombatantId(const Guid& combatantId) const {
    return FindOrNull(GetAll(), [&](const auto& character) {
        return character->IsUnlocked() && character->PlayerCombatant.Value()->Id == combatantId;
    });
}

std::shared_ptr<CharacterModel> CharacterService::GetByCharacterId(const Guid& characterId) const {
    return Find(characterId);
}

std::shared_ptr<CharacterModel> CharacterService::GetByHeroToken(const std::string& token) const {
    const auto name = boost::trim_copy(boost::ierase_all_copy(token, "token"));
    return FindOrNull(GetAll(), [&](const auto& character) {
        return character->IsHero() && boost::icontains(character->Blueprint->Name, name);
    });
}

CharacterModels CharacterService::GetHeroes() const {
    auto heroes = GetAll();
    std::erase_if(heroes, [](const auto& character) { return !character->IsHero(); });
    return heroes;
}

FixedPoint CharacterService::CalculateCombinedPower(const CharacterModels& heroes) const {
    FixedPoint power;
    for (const auto& hero : heroes)
        if (hero && hero->IsUnlocked()) power += hero->PlayerCombatant.Value()->Power;
    return power;
}

std::int64_t CharacterService::GetTokensNeededToProgress(const CharacterModel& hero) const {
    const auto rarity = hero.Blueprint->HeroAttributes.value().Rarity;
    return hero.IsUnlocked() ? _promotion->GetTokensNeededForNextStarRank(rarity, hero.PlayerCombatant.Value()->Stars)
                             : _unlocking->GetTokensToUnlockAmount(rarity);
}

} // namespace Korvane::Client
