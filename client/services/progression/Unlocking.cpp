#include "client/services/progression/Unlocking.h"
#include "client/foundation/log/ILog.h"
#include "common/data/ConfigHandler.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include <fmt/format.h>

namespace Korvane::Client {

Unlocking::Unlocking(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
    : HeroProgression(gateway, resources, analytics), _config(gateway.ConfigHandler().Get<UnlockingConfig>()) {}

int Unlocking::GetTokensToUnlockAmount(HeroRarity rarity) const {
    const auto row = std::ranges::find(_config->Thresholds, rarity, &UnlockingThreshold::Rarity);
    return row == _config->Thresholds.end() ? DefaultTokensToUnlockAmount : row->TokensToUnlock;
}

Task<> Unlocking::Upgrade(std::shared_ptr<CharacterModel> hero) const {
    if (hero->IsUnlocked()) co_return;
    const auto& attributes = hero->Blueprint->HeroAttributes.value();
    const int amount = GetTokensToUnlockAmount(attributes.Rarity);
    if (!_resources.CanWithdraw(attributes.TokenResourceId, amount))
        throw ArgumentException(fmt::format("Unlock failed. Unable to withdraw {} {} for character {}", amount,
                                            attributes.TokenResourceId, hero->Blueprint->Id.ToString()));
    const auto result = co_await _gateway.PlayerCombatants().UnlockAsync(hero->Blueprint->Id);
    if (!result.Combatant) co_return Log::Instance().Error("Unlock failed on server.");
    hero->PlayerCombatant.Set(result.Combatant);
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::HeroUnlocking);
    _analytics.LogHeroUnlocked(*hero);
}

} // namespace Korvane::Client
