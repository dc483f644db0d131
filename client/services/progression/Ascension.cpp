#include "client/services/progression/Ascension.h"
#include "client/foundation/log/ILog.h"
#include "client/services/progression/MaxOfField.h"
#include "common/data/ConfigHandler.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

Ascension::Ascension(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
    : HeroProgression(gateway, resources, analytics), _config(gateway.ConfigHandler().Get<AscensionConfig>()),
      _maxTier(MaxOfField(_config->AscensionRequirements, &AscensionRequirements::Tier)) {}

const AscensionRequirements& Ascension::GetNextAscensionRequirements(int currentTier) const {
    const auto& rows = _config->AscensionRequirements;
    const int tier = CalculateNextAscensionTier(currentTier);
    if (std::ranges::count(rows, tier, &AscensionRequirements::Tier) != 1)
        throw InvalidOperationException("There is not exactly one row for ascension tier " + std::to_string(tier) +
                                        ".");
    return *std::ranges::find(rows, tier, &AscensionRequirements::Tier);
}

std::vector<Ascension::MaterialCost> Ascension::GetNextMaterials(const CharacterModel& hero) const {
    const auto& combatant = hero.PlayerCombatant.Value();
    const auto& blueprint = *hero.Blueprint;
    const auto& cost = GetNextAscensionRequirements(combatant ? combatant->AscensionTier : 1);
    return {{cost.Color.ResourceIds.at(combatant ? combatant->Color : blueprint.BaseColor), cost.Color.Amount},
            {cost.Racial.ResourceIds.at(blueprint.Race), cost.Racial.Amount},
            {cost.Role.ResourceIds.at(blueprint.HeroAttributes.value().Role), cost.Role.Amount},
            {cost.Catalyst.ResourceId, cost.Catalyst.Amount}};
}

bool Ascension::HasCatalyst(const AscensionRequirements& cost) const {
    return _resources.CanWithdraw(cost.Catalyst.ResourceId, cost.Catalyst.Amount);
}

bool Ascension::CanAscend(const CharacterModel& hero) const {
    const auto& combatant = hero.PlayerCombatant.Value();
    if (!combatant || IsAtMaxAscensionTier(combatant->AscensionTier)) return false;
    const auto& cost = GetNextAscensionRequirements(combatant->AscensionTier);
    return HasColor(combatant->Color, cost) && HasRacial(hero.Blueprint->Race, cost) &&
           HasRole(hero.Blueprint->HeroAttributes.value().Role, cost) && HasCatalyst(cost);
}

Task<> Ascension::Upgrade(std::shared_ptr<CharacterModel> hero) const {
    if (!CanAscend(*hero)) co_return;
    const auto result = co_await _gateway.PlayerCombatants().AscendAsync(hero->PlayerCombatant.Value()->Id);
    if (!result.Combatant) co_return Log::Instance().Error("Ascension failed on server.");
    hero->PlayerCombatant.Set(result.Combatant);
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::HeroAscend);
    _analytics.LogAscensionUpgrade(*hero);
}

} // namespace Korvane::Client
