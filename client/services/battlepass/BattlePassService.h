#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include "model/rewards/BattlePass.h"
#include <map>

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;
using Common::Event;
class FeatureGateService;
class IDateTimeService;
class IPlayerProfileService;

struct BattlePassClosedSignal {};

/// The pass of the player's month: its score, and which of its tiers are claimed.
class BattlePassService : public Service {
public:
    BattlePassService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                      const IPlayerProfileService& profile, FeatureGateService& featureGates)
        : _gateway(gateway), _httpClient(httpClient), _profile(profile), _featureGates(featureGates) {}

    Event<> StarsReceived, RewardCollected;

    /// Null when there is none this month.
    std::shared_ptr<const Model::BattlePass> GetCurrentBattlePass() const;
    bool OwnsBattlePass() const;
    /// Whether the player can use this month's pass and doesn't own it.
    bool IsForSale() const;
    /// The first day of the player's month.
    DateTime Month() const;
    /// False again once the score has changed, until it has been read.
    bool IsLoaded() const;

    /// Loads this month's score and claims unless they are cached. Await it before a screen shows them.
    Task<> LoadAsync();
    /// This month's cached values; 0 and empty before they are loaded.
    std::int64_t GetScore() const;
    std::vector<int> GetCollectedRewards(bool premium) const;

    /// Reloads the season and raises `StarsReceived`. The player has not asked for it: a failure opens no connection
    /// dialog, and the next `LoadAsync` tries again.
    Task<> NotifyScoreChanged();
    /// The caller must apply the balances in the result.
    Task<Model::BattlePassClaimResults> CollectReward(int index, bool premium);

private:
    struct Season {
        std::int64_t score = 0;
        std::vector<int> free, premium;
        bool isOutdated = false;
    };
    const Season& Current() const;
    /// Blocks. Also fetches the month's pass if it is not known yet.
    Season Read(DateTime month) const;

    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    const IPlayerProfileService& _profile;
    FeatureGateService& _featureGates;
    std::map<DateTime, Season> _seasons; // by their first day
};

/// Until the season ends in the device's time zone: "05d 03h 20m", or in short "05d 03h".
std::string ToTimeRemainingAsString(const Model::BattlePassSeason& season, const IDateTimeService& clock,
                                    bool isShort = false);
/// Negative after the end.
TimeSpan ToTimeRemaining(const Model::BattlePassSeason& season, const IDateTimeService& clock);

/// For a label that is updated in every frame: builds the text only when its minute changes.
class SeasonCountdown {
public:
    SeasonCountdown(const IDateTimeService& clock, bool isShort) : _clock(clock), _isShort(isShort) {}
    /// Empty while the text returned last is still current.
    std::optional<std::string> Update(const Model::BattlePassSeason& season);

private:
    const IDateTimeService& _clock;
    const bool _isShort;
    std::optional<std::chrono::minutes> _shown;
};

} // namespace Korvane::Client
