/*
 * Works out which of the day's gifts can be claimed, and claims them. GetGiftStates fetches the
 * claims, then CalculateGiftStates compares them with the configured gifts and the local time,
 * using nothing but its arguments. Claims are keyed by gift index, and each one starts the delay
 * of the gift after it.
 */
#include "client/store/gifts/DailyGiftService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/data/ConfigHandler.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/RewardClients.h"

namespace Korvane::Client {

DailyGiftStateResult CalculateGiftStates(const std::vector<DailyGift>& gifts,
                                         const OrderedMap<int, GiftClaimedAt>& claims, DateTime localTime) {
    DailyGiftStateResult result;
    for (int index = 0; index < std::ssize(gifts); ++index) {
        auto& state = result.States.emplace_back(DailyGiftState::Default);
        const auto* previous = claims.Get(index - 1);
        if (claims.contains(index)) {
            state = DailyGiftState::Collected;
        } else if (previous || index == 0) {
            // With a delay of 30 minutes and the previous claim at 10:00, the gift opens at 10:30:
            // at 10:20 it is Pending and sets NextUnlockTime, at exactly 10:30 it is Collectable.
            const auto opensAt =
                (previous ? previous->Local : localTime.Date()) + std::chrono::minutes(gifts[index].DelayInMinutes);
            state = localTime >= opensAt ? DailyGiftState::Collectable : DailyGiftState::Pending;
            if (state == DailyGiftState::Pending) result.NextUnlockTime = opensAt;
        }
    }
    return result;
}

const std::vector<DailyGift>& DailyGiftsConfigHandler::DailyGifts() {
    // Kept from then on, so the returned reference stays valid as long as the handler.
    if (!_dailyGiftsConfig) _dailyGiftsConfig = _gateway.ConfigHandler().Get<DailyGiftsConfig>();
    return _dailyGiftsConfig->Gifts;
}

DateTime DailyGiftService::NextDailyResetTime() const { return _profile.LocalTime().Date() + std::chrono::days(1); }

Task<DailyGiftStateResult> DailyGiftService::GetGiftStates() {
    const auto claims = co_await _httpClient.RunInBackground([this] { return _gateway.DailyGifts().GetAllClaimed(); });
    // The time is read after the answer has arrived, so a gift that opened during the wait already
    // counts as open.
    co_return CalculateGiftStates(GetGifts(), claims, _profile.LocalTime());
}

Task<LootResults> DailyGiftService::ClaimGiftAsync(int index) {
    const auto result = co_await _gateway.DailyGifts().ClaimAsync(index);
    // Done before returning, so the caller shows the rewards with the balances already applied.
    _resources.UpdateWithResults(result.Loot.AffectedResources, AnalyticsEventSource::DailyGift);
    co_return result.Loot;
}

} // namespace Korvane::Client
