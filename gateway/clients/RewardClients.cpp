/*
 * Claims gifts, quest rewards and battle pass rewards, and reads their progress, all as GET
 * requests. An optional date becomes a query at the end of the address, and without it the
 * gateway's default period applies. The battle pass methods that take a pass turn it into its
 * start date and call the dated ones. The product id comes from the store's configuration instead
 * of a reward request.
 */
#include "gateway/clients/RewardClients.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/StoreClients.h"
#include "gateway/clients/Uri.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/Gifts.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {

// Gives an empty string without a date, so the address stays as it is. The result starts with "?",
// so it must come last and after a path that has no query yet.
static std::string ToQueryString(std::optional<DateTime> date) { return date ? "?date=" + date->DateText() : ""; }

DailyGiftResult DailyGiftsClient::Claim(int index) const {
    return _http.Get<DailyGiftResult>(Uri("gifts/daily/{}/claim", index));
}
OrderedMap<int, GiftClaimedAt> DailyGiftsClient::GetAllClaimed() const {
    return _http.Get<OrderedMap<int, GiftClaimedAt>>("gifts/daily/claimed");
}

NewUserGiftResult NewUserGiftClient::Claim() const { return _http.Get<NewUserGiftResult>("gifts/new-user/claim"); }
NewUserGiftClaim NewUserGiftClient::Claimed() const { return _http.Get<NewUserGiftClaim>("gifts/new-user/claimed"); }

LootResults DailyQuestsClient::Claim(const std::string& questId, std::optional<DateTime> date) const {
    return _http.Get<LootResults>(Uri("quests/daily/{}/claim", questId) + ToQueryString(date));
}
OrderedMap<std::string, std::int64_t> DailyQuestsClient::GetStatus(std::optional<DateTime> date) const {
    return _http.Get<OrderedMap<std::string, std::int64_t>>("quests/daily/status" + ToQueryString(date));
}
std::vector<std::string> DailyQuestsClient::GetClaimed(std::optional<DateTime> date) const {
    return _http.Get<std::vector<std::string>>("quests/daily/claimed" + ToQueryString(date));
}

// Picks the path segment for the reward track, so index 3 with premium set gives
// "battle-pass/rewards/premium/3/claim", and without it "battle-pass/rewards/free/3/claim".
static std::string Track(bool premium) { return premium ? "premium" : "free"; }

Guid BattlePassClient::GetVantorProductId() const {
    // This may block on a request, as the payments client fetches the configuration on first use
    // and keeps it afterwards.
    const auto config = _payments.GetCatalogConfig();
    // The configuration is null when the gateway returned none, so this check must come before
    // ProductIds is read.
    if (!config) throw KeyNotFoundException("The store's catalogue is empty.");
    return config->ProductIds.at("BattlePass");
}
bool BattlePassClient::OwnsBattlePass(std::optional<DateTime> date) const {
    return _http.Get<bool>("battle-pass/season/status" + ToQueryString(date));
}
std::int64_t BattlePassClient::GetScore(std::optional<DateTime> date) const {
    return _http.Get<std::int64_t>("battle-pass/season/score" + ToQueryString(date));
}
BattlePassClaimResults BattlePassClient::ClaimReward(int index, bool premium, std::optional<DateTime> date) const {
    return _http.Get<BattlePassClaimResults>(Uri("battle-pass/rewards/{}/{}/claim", Track(premium), index) +
                                             ToQueryString(date));
}
std::vector<int> BattlePassClient::GetAllClaimed(bool premium, std::optional<DateTime> date) const {
    return _http.Get<std::vector<int>>(Uri("battle-pass/rewards/{}/claimed", Track(premium)) + ToQueryString(date));
}

// The start date of the pass selects its month, so the answer concerns that pass even when another
// one is current.
bool BattlePassClient::OwnsBattlePass(const BattlePass& battlePass) const {
    return OwnsBattlePass(StartDate(battlePass.ValidFor));
}
std::int64_t BattlePassClient::GetScore(const BattlePass& battlePass) const {
    return GetScore(StartDate(battlePass.ValidFor));
}
// The argument order differs from the dated overload: the pass comes first here, while the date
// comes last there. The index and the track pass through unchanged.
BattlePassClaimResults BattlePassClient::ClaimReward(const BattlePass& battlePass, int index, bool premium) const {
    return ClaimReward(index, premium, StartDate(battlePass.ValidFor));
}
std::vector<int> BattlePassClient::GetAllClaimed(const BattlePass& battlePass, bool premium) const {
    return GetAllClaimed(premium, StartDate(battlePass.ValidFor));
}

} // namespace Korvane::Gateway
