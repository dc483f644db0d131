/*
 * Prepares a gacha's tile and the list of its drop chances. Setup finds the gacha, then walks its
 * loot table from the top with probability 1. Each level is turned into long-run shares, which are
 * multiplied down into nested tables and added up by name. The view receives the finished lines
 * only after the whole table has been walked, because a later item can still add to an earlier
 * line.
 */
#include "client/main/gachas/GachaDisplayPresenter.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/resources/IResourceFacade.h"
#include <cmath>
#include <fmt/format.h>
#include <numeric>

namespace Korvane::Client {

namespace {
struct DropChance {
    std::string Name, IconAssetPath;
    double Probability = 0;
};
} // namespace

/// How often each item comes in the long run. The draws in which one is guaranteed are lost to the others; how many
/// they are is found by iteration.
static std::vector<double> CalculateShares(const std::vector<LootTableItem>& items) {
    double totalWeight = 0;
    for (const auto& item : items) totalWeight += item.DropValue;
    std::vector<double> shares(items.size()), guaranteed(items.size());
    // Each item's share depends on the guaranteed draws of the others, so the values are refined
    // from zero in a fixed number of rounds.
    for (int round = 0; round < 50; ++round) {
        const double free = 1 - std::accumulate(guaranteed.begin(), guaranteed.end(), 0.);
        for (std::size_t i = 0; i < items.size(); ++i) {
            const int limit = items[i].PityValue;
            const double chance = free / (1 - guaranteed[i]) * items[i].DropValue / totalWeight; // in any other draw
            // A limit of 1 or less means no guarantee. The test for a positive chance avoids 0 / 0
            // for an item without weight.
            shares[i] = limit > 1 && chance > 0 ? chance / (1 - std::pow(1 - chance, limit)) : chance;
            // The part of all draws in which this item is forced: its share times the chance that
            // the limit - 1 draws before it all missed.
            if (limit > 1) guaranteed[i] = shares[i] * std::pow(1 - chance, limit - 1);
        }
    }
    return shares;
}

/// Adds the chances of one level of a loot table. Hero tokens are summed up by their rarity.
static void CollectDropChances(const std::vector<LootTableItem>& items, double probability, IResourceFacade& resources,
                               std::vector<DropChance>& chances) {
    const auto shares = CalculateShares(items);
    for (std::size_t i = 0; i < items.size(); ++i) {
        const auto& item = items[i];
        if (item.DropValue <= 0) continue;
        // A nested table with a share of 0.2 passes that on, so an item with half of its draws
        // ends at 0.1.
        const double share = probability * shares[i];
        if (item.Items && !item.Items->empty()) {
            CollectDropChances(*item.Items, share, resources, chances);
            continue;
        }
        const auto resource = resources.Get(item.ResourceId).Blueprint;
        const auto name = IsHeroToken(*resource) ? fmt::format("{} tokens", NameOf(resource->Rarity)) : resource->Name;
        // Equal names share one line, which keeps the icon of the first. The reference is used at
        // once, before another emplace_back can move the elements.
        const auto known = std::ranges::find(chances, name, &DropChance::Name);
        (known != chances.end() ? *known : chances.emplace_back(name, resource->IconAssetPath)).Probability += share;
    }
}

void GachaDisplayPresenter::Setup(IGachaDisplayView& view, const GachaConfiguration& configuration) const {
    const auto& gachas = _gachaService.GetAll();
    const auto gacha =
        std::ranges::find(gachas, configuration.GachaAssetId, [](const auto& each) { return each->Blueprint->Id; });
    if (gacha == gachas.end()) return view.Hide();
    view.SetGacha(*gacha, configuration.InfoText);

    std::vector<DropChance> chances;
    // Without a loot table the gacha is still shown, just with no lines of chances.
    if (const auto table = _lootTableService.Get((*gacha)->Blueprint->LootTableId))
        CollectDropChances(table->Items, 1, _resourceFacade, chances);
    // Three significant digits: 0.12345 becomes 12.3%, and 0.00045678 becomes 0.0457%.
    for (const auto& [name, icon, probability] : chances)
        view.AddDropChance(icon, fmt::format("{}: {:.3g}%", name, 100 * probability));
}

} // namespace Korvane::Client
