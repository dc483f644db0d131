#include "client/services/progression/Promotion.h"
#include "client/foundation/log/ILog.h"
#include "client/services/progression/MaxOfField.h"
#include "common/data/ConfigHandler.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

Promotion::Promotion(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
    : HeroProgression(gateway, resources, analytics), _config(gateway.ConfigHandler().Get<StarRatingConfig>()) {
    for (const auto& row : _config->StarRatingRequirements) {
        if (_maxStars.contains(row.Rarity)) throw InvalidOperationException("A rarity has two rows of stars.");
        _maxStars[row.Rarity] = MaxOfField(row.Requirements, &StarRatingRequirement::Stars);
    }
}

const StarRatingRequirement* Promotion::GetStarRatingRequirement(HeroRarity rarity, int stars) const {
    for (const auto& row : _config->StarRatingRequirements)
        for (const auto& requirement : row.Requirements)
            if (row.Rarity == rarity && requirement.Stars == stars) return &requirement;
    return nullptr;
}

bool Promotion::CanPromote(const CharacterModel& hero) const {
    const auto& attributes = hero.Blueprint->HeroAttributes.value();
    return hero.IsUnlocked() && CanPromote(attributes.Rarity, hero.PlayerCombatant.Value()->Stars,
                                           _resources.Get(attributes.TokenResourceId).Amount());
}

std::int64_t Promotion::GetTokensNeededForNextStarRank(HeroRarity rarity, int currentStars) const {
    if (const auto* next = GetNextStarRatingRequirement(rarity, currentStars)) return next->TokensToUnlock;
    throw ArgumentException("Can't find the tokens required for next Star rank");
}

bool Promotion::IsAtMaxStars(const CharacterModel& hero) const {
    const auto* most = _maxStars.Get(hero.Blueprint->HeroAttributes.value().Rarity);
    return most && hero.IsUnlocked() && hero.PlayerCombatant.Value()->Stars >= *most;
}

Task<> Promotion::Upgrade(std::shared_ptr<CharacterModel> hero) const {
    if (!CanPromote(*hero)) co_return;
    const auto result = co_await _gateway.PlayerCombatants().StarUpAsync(hero->PlayerCombatant.Value()->Id);
    if (!result.Combatant) co_return Log::Instance().Error("Promotion failed on server.");
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::HeroRankUpgrade);
    hero->PlayerCombatant.Set(result.Combatant);
    _analytics.LogRankUpgrade(*hero);
}

} // namespace Korvane::Client
