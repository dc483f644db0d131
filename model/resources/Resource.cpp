#include "model/resources/Resource.h"
#include "common/json/Json.h"

using Korvane::Model::ResourceQuantity;

void Common::JsonCodec<ResourceQuantity>::Read(const json::value& from, ResourceQuantity& to,
                                               const JsonLocation& location) {
    const auto* members = location.strict ? from.if_object() : nullptr;
    if (!members || members->size() != 1) return ReaderOf<ResourceQuantity>().Read(&to, from, location);
    const auto& [resourceId, quantity] = *members->begin();
    to.ResourceId = resourceId;
    JsonCodec<int>::Read(quantity, to.Quantity, location[resourceId]);
}

bool Common::JsonCodec<ResourceQuantity>::Write(const ResourceQuantity& from, json::value& to) {
    WriteRecord(WritersOf<ResourceQuantity>(), &from, to);
    return true;
}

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
