#include "client/services/progression/LevelingUp.h"
#include "client/foundation/log/ILog.h"
#include "client/services/progression/MaxOfField.h"
#include "common/data/ConfigHandler.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include <fmt/format.h>

namespace Korvane::Client {

LevelingUp::LevelingUp(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
    : HeroProgression(gateway, resources, analytics), _config(gateway.ConfigHandler().Get<LevelingConfig>()),
      _maxLevel(MaxOfField(_config->LevelingRequirements, &LevelRequirements::Level)) {}

const LevelRequirements& LevelingUp::GetLevelUpRequirements(int level) const {
    const auto row = std::ranges::find(_config->LevelingRequirements, level, &LevelRequirements::Level);
    if (row == _config->LevelingRequirements.end())
        throw InvalidOperationException(fmt::format("There is no hero level {}.", level));
    return *row;
}

bool LevelingUp::CanLevelUp(int currentLevel) const {
    if (IsAtMaxLevel(currentLevel)) return false;
    const auto& cost = GetLevelUpRequirements(currentLevel + 1);
    return _resources.CanWithdraw(_resources.SoftCurrencyResource(), cost.SoftCurrency) &&
           _resources.CanWithdraw(_resources.XpPotionResource(), cost.Potions);
}

Task<> LevelingUp::Upgrade(std::shared_ptr<CharacterModel> hero) const {
    const auto combatant = hero->PlayerCombatant.Value();
    if (!combatant) co_return;
    const auto& cost = GetLevelUpRequirements(combatant->Level + 1);
    if (!CanLevelUp(combatant->Level)) {
        Log::Instance().Warning(fmt::format("Level up failed. Unable to withdraw {} {} and {} {} for combatant {}",
                                            cost.SoftCurrency, _resources.SoftCurrencyResource().Blueprint->Name,
                                            cost.Potions, _resources.XpPotionResource().Blueprint->Name,
                                            combatant->Id.ToString()));
        co_return;
    }
    const auto result = co_await _gateway.PlayerCombatants().LevelUpAsync(combatant->Id);
    if (!result.Combatant) {
        Log::Instance().Error("Level up failed on server.");
        co_return;
    }
    hero->PlayerCombatant.Set(result.Combatant);
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::HeroLevelUp);
    _analytics.LogLevelUpgrade(*hero);
}

} // namespace Korvane::Client
