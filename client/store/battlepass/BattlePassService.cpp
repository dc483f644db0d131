#include "client/store/battlepass/BattlePassService.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/RewardClients.h"

namespace Korvane::Client {

std::shared_ptr<const Model::BattlePass> BattlePassService::GetCurrentBattlePass() const {
    const auto& player = _profile.Model().PlayerProfile.Value();
    return _gateway.Blueprints().BattlePassRepository->Get(Model::GetLocalTime(*player));
}

bool BattlePassService::OwnsBattlePass() const { return _profile.OwnsBattlePass(); }

std::string BattlePassService::CurrentId() const {
    const auto pass = GetCurrentBattlePass();
    return pass ? pass->Id : "";
}

const BattlePassService::Season& BattlePassService::Current() const {
    static const Season Nothing;
    return _season && _season->battlePassId == CurrentId() ? *_season : Nothing;
}

std::int64_t BattlePassService::GetScore() const { return Current().score; }
const std::vector<int>& BattlePassService::GetCollectedRewards(bool premium) const {
    return premium ? Current().premium : Current().free;
}

Task<> BattlePassService::LoadAsync() {
    const auto id = CurrentId();
    if (_season && _season->battlePassId == id) co_return;
    const auto& client = _gateway.BattlePass();
    const auto score = client.GetScoreAsync();
    const auto free = client.GetAllClaimedAsync(false), premium = client.GetAllClaimedAsync(true);
    co_await WhenAll({score, free, premium});
    _season = Season{id, score.Result(), free.Result(), premium.Result()};
}

Task<> BattlePassService::NotifyScoreChanged() {
    co_await LoadAsync();
    _season->score = co_await _gateway.BattlePass().GetScoreAsync();
    StarsReceived();
}

Task<Model::BattlePassClaimResults> BattlePassService::CollectReward(int index, bool premium) {
    co_await LoadAsync();
    auto result = co_await _gateway.BattlePass().ClaimRewardAsync(index, premium);
    auto& claimed = premium ? _season->premium : _season->free;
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

} // namespace Korvane::Client
