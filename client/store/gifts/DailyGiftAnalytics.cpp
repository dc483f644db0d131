/*
 * Reports a claimed gift as one analytics event, with its rewards packed into a single string.
 */
#include "client/store/gifts/DailyGiftAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/resources/IResourceFacade.h"
#include <fmt/format.h>

namespace Korvane::Client {

void DailyGiftAnalytics::LogDailyGiftClaimed(int number, const std::vector<ResourceQuantity>& rewards) {
    _analyticsAdapter.LogEvent("DailyGiftClaimed", _eventFactory.Create(number, rewards));
}

DailyGiftEvent DailyGiftEventFactory::Create(int number, const std::vector<ResourceQuantity>& rewards) const {
    std::string details;
    // The comma goes before each entry but the first: 100 Gold and 1 Chest give "Gold-100", then
    // "Gold-100,Chest-1". Without rewards the string stays empty.
    for (const auto& [id, quantity] : rewards)
        details +=
            fmt::format("{}{}-{}", details.empty() ? "" : ",", _resourceFacade.Get(id).Blueprint->Name, quantity);
    return {number, details};
}

} // namespace Korvane::Client
