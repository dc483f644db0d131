#include "sandbox/authoring/Readers.h"
#include <fmt/format.h>
#include <ranges>

namespace Korvane::Sandbox::Authoring {

// ---- dungeons -----------------------------------------------------------------------------------------------------

static std::vector<Enemy> ToEnemies(GameDataBuilder& builder, const DungeonDefinition& definition,
                                    std::string_view letters, const SourceValue& from) {
    std::vector<Enemy> enemies;
    for (const char letter : letters) {
        const auto enemy = builder.Enemies.find(letter);
        if (enemy == builder.Enemies.end())
            builder.AddError(from, std::string("no enemy has the letter \"") + letter + "\"");
        else
            enemies.push_back({.NpcId = AsGuid(enemy->second), .NpcLevel = definition.Level});
    }
    return enemies;
}

static std::vector<Wave> ToWaves(GameDataBuilder& builder, const DungeonDefinition& definition,
                                 const SourceValue& from) {
    std::vector<Wave> waves;
    for (const auto letters : std::views::split(definition.Waves, '/')) {
        auto& wave = waves.emplace_back();
        wave.Index = int(waves.size()) - 1;
        wave.Id = AsGuid(definition.Id + "/" + std::to_string(wave.Index));
        wave.AssetId = definition.Environment;
        wave.Enemies = ToEnemies(builder, definition, std::string_view(letters), from);
    }
    if (!definition.LastEnvironment.empty() && !waves.empty()) waves.back().AssetId = definition.LastEnvironment;
    return waves;
}

/// What every win pays.
static DungeonRewards ToRewards(const DungeonDefinition& definition) {
    return {definition.SoftCurrency * definition.Repeat / 100, definition.Experience * definition.Repeat / 100};
}

/// Clients show the first items on the map, and one of each kind: so what the first win adds to what every win pays
/// comes last.
static std::vector<LootTableItem> ToLoot(const DungeonDefinition& definition) {
    std::vector<LootDefinition> loot;
    for (const auto& [resourceId, amount] : definition.EachWin) loot.push_back({{amount}, {resourceId}});
    loot.insert(loot.end(), definition.Loot.begin(), definition.Loot.end());
    const auto everyWin = ToItems(loot);

    auto firstWin = definition.FirstWin;
    const auto each = ToRewards(definition);
    firstWin.push_back({ResourceIds::SoftCurrency, definition.SoftCurrency - each.SoftCurrencyAmount});
    firstWin.push_back({ResourceIds::PlayerExperience, definition.Experience - each.PlayerExperience});
    std::erase_if(firstWin, [](const ResourceQuantity& reward) { return reward.Quantity == 0; });

    std::vector<LootTableItem> items, additions;
    for (const auto& [resourceId, amount] : firstWin) {
        const bool adds = std::ranges::count(everyWin, resourceId, &LootTableItem::ResourceId) > 0;
        auto& item = (adds ? additions : items).emplace_back(ToItems({{{amount}, {resourceId}}}).front());
        item.Id = "first_" + resourceId;
        item.ClaimableOnlyOnce = true;
    }
    std::ranges::copy(everyWin, std::back_inserter(items));
    std::ranges::copy(additions, std::back_inserter(items));
    return items;
}

static void PutDungeon(GameDataBuilder& builder, const DungeonDefinition& definition, const SourceValue& from) {
    LootTable loot;
    loot.Id = "loot_" + definition.Id;
    loot.Items = ToLoot(definition);

    Dungeon dungeon;
    dungeon.Id = definition.Id;
    dungeon.Name = definition.Name;
    dungeon.EntryRequirementsIds = definition.EntryRequirementsIds;
    dungeon.Cost = definition.Cost;
    dungeon.Rewards = ToRewards(definition);
    dungeon.Rewards.LootTable = DungeonLootTable{loot.Id};
    dungeon.Waves = ToWaves(builder, definition, from);
    builder.Put("loottables", std::move(loot), from);
    builder.Put("dungeons", std::move(dungeon), from);
}

/// Reads a dungeon that has no map node.
void ReadDungeon(GameDataBuilder& builder, const SourceValue& from) {
    PutDungeon(builder, builder.Read<DungeonDefinition>(from), from);
}

// ---- islands ------------------------------------------------------------------------------------------------------

static std::string GetNodeId(const IslandDefinition& island, int number) {
    return fmt::format("{}_{:02}", island.Id, number);
}

/// The neighbours of a dungeon; numbers start at 1.
static std::vector<std::string> GetAdjacentNodeIds(const IslandDefinition& island, int from) {
    std::vector<std::string> to;
    if (from > 1) to.push_back(GetNodeId(island, from - 1));
    if (from < int(island.Dungeons.size())) to.push_back(GetNodeId(island, from + 1));
    for (const auto& [start, end] : island.ShortCuts)
        if (start == from || end == from) to.push_back(GetNodeId(island, start == from ? end : start));
    return to;
}

void ReadIsland(GameDataBuilder& builder, const SourceValue& from) {
    auto island = builder.Read<IslandDefinition>(from);
    for (int number = 1; number <= int(island.Dungeons.size()); ++number) {
        const auto row = from["Dungeons"][std::size_t(number - 1)];
        auto dungeon = builder.Read(row, island.EachDungeon);
        dungeon.Id = GetNodeId(island, number);
        PutDungeon(builder, dungeon, row);

        MapNode node;
        node.Id = dungeon.Id;
        node.IslandId = island.Id;
        node.AdjacentMapNodeIds = GetAdjacentNodeIds(island, number);
        node.DailyLimit = dungeon.DailyLimit;
        builder.Put("node", std::move(node), row);
        island.MapNodeIds.push_back(dungeon.Id);
    }
    builder.Put<Island>("islands", island, from);
}

} // namespace Korvane::Sandbox::Authoring
