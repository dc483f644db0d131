#include "client/services/profile/Leveling.h"
#include "client/services/progression/MaxOfField.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/checks/Checks.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

Leveling::Leveling(const Gateway::PlayerProfileClient& client, IResourceFacade& resources,
                   std::shared_ptr<const PlayerLevelingConfig> config)
    : _client(client), _resources(resources), _config(std::move(config)),
      _maxLevel(MaxOfField(_config->Levels, &PlayerLevel::Level)) {}

std::int64_t Leveling::GetXpThreshold(int level) const {
    const auto row = std::ranges::find(_config->Levels, level, &PlayerLevel::Level);
    return row == _config->Levels.end() ? 0 : row->XpRequired;
}

LevelProgress Leveling::CalculateRelativeXPs(const PlayerProfileModel& model) const {
    const int level = model.Player().Level;
    const auto base = GetXpThreshold(level);
    LevelProgress progress{_resources.PlayerExperienceResource().Amount() - base};
    if (!IsMaxLevel(level)) progress.Required = GetXpThreshold(level + 1) - base;
    return progress;
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): the model lives as long as the app
Task<> Leveling::LevelUp(PlayerProfileModel& model) const {
    const int level = model.Player().Level;
    if (IsMaxLevel(level)) co_return;
    if (!_resources.CanWithdraw(_resources.PlayerExperienceResource(), GetXpThreshold(level + 1))) co_return;
    auto result = co_await _client.LevelUpAsync();
    VerifyNotNull(result.Profile, "Profile");
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::PlayerLevelUp);
    model.PlayerProfile.Set(result.Profile);
    model.LevelUpRewards.Set(std::move(result.Rewards));
}

} // namespace Korvane::Client
