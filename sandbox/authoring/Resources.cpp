#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox::Authoring {

std::vector<ExchangeRate> ToRates(const Amounts& price) {
    std::vector<ExchangeRate> rates;
    for (const auto& [resourceId, cost] : price) rates.push_back({resourceId, cost});
    return rates;
}

// ---- resources ----------------------------------------------------------------------------------------------------

void ReadResource(GameDataBuilder& builder, const SourceValue& from) {
    auto resource = builder.Read<ResourceDefinition>(from);
    if (resource.IconAssetPath.empty()) resource.IconAssetPath = resource.Id;
    if (!resource.Price.empty()) resource.ExchangeRates = ToRates(resource.Price);
    if (resource.Start) builder.Start[resource.Id] = resource.Start;
    builder.Put<Resource>("resources", resource, from);
}

// ---- loot tables --------------------------------------------------------------------------------------------------

std::vector<LootTableItem> ToItems(const std::vector<LootDefinition>& loot) {
    std::vector<LootTableItem> items;
    for (const auto& definition : loot) {
        const auto add = [&](const std::string& resourceId) -> auto& {
            auto& item = items.emplace_back();
            item.Id = item.ResourceId = resourceId;
            item.PityValue = definition.Pity;
            item.MinAmount = definition.Amount.empty() ? 0 : definition.Amount.front();
            item.MaxAmount = definition.Amount.empty() ? 0 : definition.Amount.back();
            return item;
        };
        for (const auto& resourceId : definition.Always) {
            auto& item = add(resourceId);
            item.DropValue = item.MinAmount; // some screens show it as the amount
        }
        for (const auto& [resourceId, weight] : definition.Weights) {
            auto& item = add(resourceId);
            item.DropBehaviour = DropBehaviour::Weighted;
            item.DropValue = weight;
        }
    }
    return items;
}

void ReadLootTable(GameDataBuilder& builder, const SourceValue& from) {
    const auto definition = builder.Read<LootTableDefinition>(from);
    LootTable table;
    table.Id = definition.Id;
    if (!definition.With.empty()) {
        if (const auto with = builder.LootTables.find(definition.With); with != builder.LootTables.end())
            table.Items = with->second;
        else
            builder.AddError(from, "no table above has the id \"" + definition.With + "\"");
    }
    std::ranges::move(ToItems(definition.Items), std::back_inserter(table.Items));
    builder.LootTables[definition.Id] = table.Items;
    builder.Put("loottables", std::move(table), from);
}

} // namespace Korvane::Sandbox::Authoring
