#pragma once
#include "gateway/clients/GatewayClient.h"
#include "model/rewards/DailyQuests.h"

namespace Korvane::Model {
struct BattlePassClaimResults;
struct DailyGiftResult;
struct GiftClaimedAt;
struct LootResults;
struct NewUserGiftClaim;
struct NewUserGiftResult;
} // namespace Korvane::Model

namespace Korvane::Gateway {
class PaymentsClient;

class DailyGiftsClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    DailyGiftResult Claim(int index) const;
    /// The gifts that the player has claimed today, by index.
    OrderedMap<int, GiftClaimedAt> GetAllClaimed() const;

    ASYNC_FORMS(Claim, GetAllClaimed)
};

/// The gifts of a player's first days.
class NewUserGiftClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    NewUserGiftResult Claim() const;
    NewUserGiftClaim Claimed() const;

    ASYNC_FORMS(Claim, Claimed)
};

/// The daily quests and the player's progress, for today unless a date is given.
class DailyQuestsClient : GatewayClient, public DailyQuests {
public:
    DailyQuestsClient(IHttpClient& httpClient, const IReadOnlyConfigHandler& configHandler)
        : GatewayClient(httpClient), DailyQuests(configHandler) {}

    LootResults Claim(const std::string& questId, std::optional<DateTime> date = {}) const;
    /// The progress count of each quest, by quest id.
    OrderedMap<std::string, std::int64_t> GetStatus(std::optional<DateTime> date = {}) const;
    /// The ids of the quests whose rewards are claimed.
    std::vector<std::string> GetClaimed(std::optional<DateTime> date = {}) const;

    ASYNC_FORMS(Claim, GetStatus, GetClaimed)
};

/// The battle pass of the current month, or of the given date's month.
class BattlePassClient : GatewayClient {
public:
    BattlePassClient(IHttpClient& httpClient, const PaymentsClient& payments)
        : GatewayClient(httpClient), _payments(payments) {}

    /// The store's product that unlocks the premium rewards. Throws a KeyNotFoundException when there is none.
    Guid GetVantorProductId() const;
    bool OwnsBattlePass(std::optional<DateTime> date = {}) const;
    std::int64_t GetScore(std::optional<DateTime> date = {}) const;
    BattlePassClaimResults ClaimReward(int index, bool premium, std::optional<DateTime> date = {}) const;
    /// The indices of the rewards that the player has claimed.
    std::vector<int> GetAllClaimed(bool premium, std::optional<DateTime> date = {}) const;

    // The same for the month of a given pass.
    bool OwnsBattlePass(const BattlePass& battlePass) const;
    std::int64_t GetScore(const BattlePass& battlePass) const;
    BattlePassClaimResults ClaimReward(const BattlePass& battlePass, int index, bool premium) const;
    std::vector<int> GetAllClaimed(const BattlePass& battlePass, bool premium) const;

    ASYNC_FORMS(GetVantorProductId, OwnsBattlePass, GetScore, ClaimReward, GetAllClaimed)

private:
    const PaymentsClient& _payments;
};

} // namespace Korvane::Gateway
