#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include "model/rewards/BattlePass.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
using namespace Common;
using Common::Event;
class IDateTimeService;
class IPlayerProfileService;

struct BattlePassClosedSignal {};

/// The pass of the player's month: its score, and which of its tiers are claimed.
class BattlePassService : public Service {
public:
    BattlePassService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile)
        : _gateway(gateway), _profile(profile) {}

    Event<> StarsReceived, RewardCollected;

    /// Null when there is none this month.
    std::shared_ptr<const Model::BattlePass> GetCurrentBattlePass() const;
    bool OwnsBattlePass() const;

    /// Reads score and claims unless those of this month are there. Do it before a screen shows them.
    Task<> LoadAsync();
    /// As last read for this month; 0 and nothing before.
    std::int64_t GetScore() const;
    const std::vector<int>& GetCollectedRewards(bool premium) const;

    /// Reads the score again and tells that stars have come.
    Task<> NotifyScoreChanged();
    /// The balances in the result are the caller's to apply.
    Task<Model::BattlePassClaimResults> CollectReward(int index, bool premium);

private:
    struct Season {
        std::string battlePassId;
        std::int64_t score = 0;
        std::vector<int> free, premium;
    };
    /// What is known of the current pass.
    const Season& Current() const;
    std::string CurrentId() const;

    const Gateway::ApiGatewayClient& _gateway;
    IPlayerProfileService& _profile;
    std::optional<Season> _season;
};

/// Until the season ends in the device's time zone: "05d 03h 20m", or in short "05d 03h".
std::string ToTimeRemainingAsString(const Model::BattlePassSeason& season, const IDateTimeService& clock,
                                    bool isShort = false);
/// Negative after the end.
TimeSpan ToTimeRemaining(const Model::BattlePassSeason& season, const IDateTimeService& clock);

} // namespace Korvane::Client
