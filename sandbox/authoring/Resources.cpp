#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

std::vector<ExchangeRate> ToRates(const Amounts& price) {
    std::vector<ExchangeRate> rates;
    for (const auto& [resourceId, cost] : price) rates.push_back({resourceId, cost});
    return rates;
}

// ---- resources ----------------------------------------------------------------------------------------------------

void ReadResource(Draft& draft, const Written& from) {
    auto resource = draft.Read<ResourceForm>(from);
    if (resource.IconAssetPath.empty()) resource.IconAssetPath = resource.Id;
    if (!resource.Price.empty()) resource.ExchangeRates = ToRates(resource.Price);
    if (resource.Start) draft.Start[resource.Id] = resource.Start;
    draft.Put<Resource>("resources", resource, from);
}

// ---- loot tables --------------------------------------------------------------------------------------------------

std::vector<LootTableItem> ToItems(const std::vector<LootForm>& loot) {
    std::vector<LootTableItem> items;
    for (const auto& form : loot) {
        const auto add = [&](const std::string& resourceId) -> auto& {
            auto& item = items.emplace_back();
            item.Id = item.ResourceId = resourceId;
            item.PityValue = form.Pity;
            item.MinAmount = form.Amount.empty() ? 0 : form.Amount.front();
            item.MaxAmount = form.Amount.empty() ? 0 : form.Amount.back();
            return item;
        };
        for (const auto& resourceId : form.Always) {
            auto& item = add(resourceId);
            item.DropValue = item.MinAmount; // some screens show it as the amount
        }
        for (const auto& [resourceId, weight] : form.Weights) {
            auto& item = add(resourceId);
            item.DropBehaviour = DropBehaviour::Weighted;
            item.DropValue = weight;
        }
    }
    return items;
}

void ReadLootTable(Draft& draft, const Written& from) {
    const auto form = draft.Read<LootTableForm>(from);
    LootTable table;
    table.Id = form.Id;
    if (!form.With.empty()) {
        if (const auto with = draft.LootTables.find(form.With); with != draft.LootTables.end())
            table.Items = with->second;
        else
            draft.AddFault(from, "no table above has the id \"" + form.With + "\"");
    }
    std::ranges::move(ToItems(form.Items), std::back_inserter(table.Items));
    draft.LootTables[form.Id] = table.Items;
    draft.Put("loottables", std::move(table), from);
}

} // namespace Korvane::Sandbox::Authoring
