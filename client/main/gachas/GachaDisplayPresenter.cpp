#include "client/main/gachas/GachaDisplayPresenter.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/resources/IResourceFacade.h"
#include <fmt/format.h>

namespace Korvane::Client {

namespace {
struct DropChance {
    std::string Name, IconAssetPath;
    double Probability = 0;
};
} // namespace

/// Adds the chances of one level of a loot table. Hero tokens are summed up by their rarity.
static void CollectDropChances(const std::vector<LootTableItem>& items, double probability, IResourceFacade& resources,
                               std::vector<DropChance>& chances) {
    double totalWeight = 0;
    for (const auto& item : items) totalWeight += item.DropValue;
    for (const auto& item : items) {
        if (item.DropValue <= 0) continue;
        const double share = probability * item.DropValue / totalWeight;
        if (item.Items && !item.Items->empty()) {
            CollectDropChances(*item.Items, share, resources, chances);
            continue;
        }
        const auto resource = resources.Get(item.ResourceId).Blueprint;
        const auto name = IsHeroToken(*resource) ? fmt::format("{} tokens", NameOf(resource->Rarity)) : resource->Name;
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
    if (const auto table = _lootTableService.Get((*gacha)->Blueprint->LootTableId))
        CollectDropChances(table->Items, 1, _resourceFacade, chances);
    for (const auto& [name, icon, probability] : chances)
        view.AddDropChance(icon, fmt::format("{}: {:.3g}%", name, 100 * probability));
}

} // namespace Korvane::Client
