#include "client/services/battlepass/BattlePassService.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/RewardClients.h"

namespace Korvane::Client {

DateTime BattlePassService::Month() const { return _profile.LocalTime().FirstOfMonth(); }

std::shared_ptr<const Model::BattlePass> BattlePassService::GetCurrentBattlePass() const {
    return _gateway.Blueprints().BattlePassRepository->Get(Month());
}

bool BattlePassService::OwnsBattlePass() const { return _profile.OwnsBattlePass(); }

bool BattlePassService::IsForSale() const {
    return GetCurrentBattlePass() && !OwnsBattlePass() &&
           _featureGates.Get("BattlePass")->State == FeatureGateState::Unlocked;
}

const BattlePassService::Season& BattlePassService::Current() const {
    static const Season Empty;
    if (_seasons.empty()) return Empty; // the profile may not be loaded yet
    const auto known = _seasons.find(Month());
    return known == _seasons.end() ? Empty : known->second;
}

std::int64_t BattlePassService::GetScore() const { return Current().score; }
std::vector<int> BattlePassService::GetCollectedRewards(bool premium) const {
    return premium ? Current().premium : Current().free;
}

bool BattlePassService::IsLoaded() const {
    const auto known = _seasons.find(Month());
    return known != _seasons.end() && !known->second.isOutdated;
}

// The requests name their month: near its end the gateway may already be in the next one.

BattlePassService::Season BattlePassService::Read(DateTime month) const {
    const auto& passes = *_gateway.Blueprints().BattlePassRepository;
    if (!passes.Get(month)) passes.Update(); // the gateway lists only some months
    const auto& client = _gateway.BattlePass();
    return {client.GetScore(month), client.GetAllClaimed(false, month), client.GetAllClaimed(true, month)};
}

Task<> BattlePassService::LoadAsync() {
    if (IsLoaded()) co_return;
    const auto month = Month();
    _seasons[month] = co_await _httpClient.RequestQueue.Run([this, month] { return Read(month); });
}

Task<> BattlePassService::NotifyScoreChanged() {
    const auto month = Month();
    if (const auto known = _seasons.find(month); known != _seasons.end()) known->second.isOutdated = true;
    _seasons[month] = co_await _httpClient.RunInBackground([this, month] { return Read(month); });
    StarsReceived();
}

Task<Model::BattlePassClaimResults> BattlePassService::CollectReward(int index, bool premium) {
    const auto month = Month();
    co_await LoadAsync();
    auto result = co_await _gateway.BattlePass().ClaimRewardAsync(index, premium, month);
    auto& claimed = premium ? _seasons[month].premium : _seasons[month].free;
    if (std::ranges::find(claimed, index) == claimed.end()) claimed.push_back(index);
    RewardCollected();
    co_return result;
}

TimeSpan ToTimeRemaining(const Model::BattlePassSeason& season, const IDateTimeService& clock) {
    const auto end = Model::StartDate(season).AddMonths(1).WithKind(DateTime::Kind::Local);
    return clock.CalculateTimeRemainingLocalTime(end);
}

std::string ToTimeRemainingAsString(const Model::BattlePassSeason& season, const IDateTimeService& clock,
                                    bool isShort) {
    const auto left = ToTimeRemaining(season, clock);
    if (left >= std::chrono::days(1))
        return isShort ? ToPresentation(left, {TimeUnit::Day, TimeUnit::Hour})
                       : ToPresentation(left, {TimeUnit::Day, TimeUnit::Hour, TimeUnit::Minute});
    if (left >= std::chrono::hours(1)) return ToPresentation(left, {TimeUnit::Hour, TimeUnit::Minute});
    return ToPresentation(left, {TimeUnit::Minute});
}

std::optional<std::string> SeasonCountdown::Update(const Model::BattlePassSeason& season) {
    const auto left = std::chrono::floor<std::chrono::minutes>(ToTimeRemaining(season, _clock));
    if (std::exchange(_shown, left) == left) return std::nullopt;
    return ToTimeRemainingAsString(season, _clock, _isShort);
}

} // namespace Korvane::Client
