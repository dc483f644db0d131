#include "model/resources/Resource.h"

namespace Korvane::Model {

int Resource::GetCostInCurrency(std::string_view currencyResourceId) const {
    if (ExchangeRates)
        for (const auto& rate : *ExchangeRates)
            if (rate.ResourceId == currencyResourceId) return rate.Cost;
    return 1000;
}

DateTime LastRecharged(const PlayerResource& balance) {
    return balance.LastRecharge.value_or(balance.ModifiedAt.value_or(balance.CreatedAt));
}

} // namespace Korvane::Model
