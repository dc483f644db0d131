#include "sandbox/authoring/Readers.h"
#include <fmt/format.h>
#include <ranges>

namespace Korvane::Sandbox::Authoring {

// ---- dungeons -----------------------------------------------------------------------------------------------------

static std::vector<Enemy> ToEnemies(Draft& draft, const DungeonForm& form, std::string_view letters,
                                    const Written& from) {
    std::vector<Enemy> enemies;
    for (const char letter : letters) {
        const auto enemy = draft.Enemies.find(letter);
        if (enemy == draft.Enemies.end())
            draft.AddFault(from, std::string("no enemy has the letter \"") + letter + "\"");
        else
            enemies.push_back({.NpcId = AsGuid(enemy->second), .NpcLevel = form.Level});
    }
    return enemies;
}

static std::vector<Wave> ToWaves(Draft& draft, const DungeonForm& form, const Written& from) {
    std::vector<Wave> waves;
    for (const auto letters : std::views::split(form.Waves, '/')) {
        auto& wave = waves.emplace_back();
        wave.Index = int(waves.size()) - 1;
        wave.Id = AsGuid(form.Id + "/" + std::to_string(wave.Index));
        wave.AssetId = form.Environment;
        wave.Enemies = ToEnemies(draft, form, std::string_view(letters), from);
    }
    if (!form.LastEnvironment.empty()) waves.back().AssetId = form.LastEnvironment;
    return waves;
}

/// The first items are those that clients show on the map.
static std::vector<LootTableItem> ToLoot(const DungeonForm& form) {
    std::vector<LootTableItem> items;
    for (const auto& [resourceId, amount] : form.FirstWin) {
        auto& item = items.emplace_back(ToItems({{{amount}, {resourceId}}}).front());
        item.Id = "first_" + resourceId;
        item.ClaimableOnlyOnce = true;
    }
    std::vector<LootForm> loot;
    for (const auto& [resourceId, amount] : form.EachWin) loot.push_back({{amount}, {resourceId}});
    loot.insert(loot.end(), form.Loot.begin(), form.Loot.end());
    std::ranges::move(ToItems(loot), std::back_inserter(items));
    return items;
}

static void PutDungeon(Draft& draft, const DungeonForm& form, const Written& from) {
    LootTable loot;
    loot.Id = "loot_" + form.Id;
    loot.Items = ToLoot(form);

    Dungeon dungeon;
    dungeon.Id = form.Id;
    dungeon.Name = form.Name;
    dungeon.EntryRequirementsIds = form.EntryRequirementsIds;
    dungeon.Cost = form.Cost;
    dungeon.Rewards = {form.SoftCurrency, form.Experience, DungeonLootTable{loot.Id}};
    dungeon.Waves = ToWaves(draft, form, from);
    draft.Put("loottables", std::move(loot), from);
    draft.Put("dungeons", std::move(dungeon), from);
}

/// One that no road leads to.
void ReadDungeon(Draft& draft, const Written& from) { PutDungeon(draft, draft.Read<DungeonForm>(from), from); }

// ---- islands ------------------------------------------------------------------------------------------------------

static std::string GetNodeId(const IslandForm& island, int number) {
    return fmt::format("{}_{:02}", island.Id, number);
}

/// The roads from a dungeon, whose numbers start from 1.
static std::vector<std::string> GetRoads(const IslandForm& island, int from) {
    std::vector<std::string> to;
    if (from > 1) to.push_back(GetNodeId(island, from - 1));
    if (from < int(island.Dungeons.size())) to.push_back(GetNodeId(island, from + 1));
    for (const auto& [start, end] : island.ShortCuts)
        if (start == from || end == from) to.push_back(GetNodeId(island, start == from ? end : start));
    return to;
}

void ReadIsland(Draft& draft, const Written& from) {
    auto island = draft.Read<IslandForm>(from);
    for (int number = 1; number <= int(island.Dungeons.size()); ++number) {
        const auto row = from["Dungeons"][std::size_t(number - 1)];
        auto dungeon = draft.Read(row, island.EachDungeon);
        dungeon.Id = GetNodeId(island, number);
        PutDungeon(draft, dungeon, row);

        MapNode node;
        node.Id = dungeon.Id;
        node.IslandId = island.Id;
        node.AdjacentMapNodeIds = GetRoads(island, number);
        node.DailyLimit = dungeon.DailyLimit;
        draft.Put("node", std::move(node), row);
        island.MapNodeIds.push_back(dungeon.Id);
    }
    draft.Put<Island>("islands", island, from);
}

} // namespace Korvane::Sandbox::Authoring
