/*
 * Turns loot tables into credited rewards. GrantLoot makes one generator and passes it through the
 * rolls, where claimed items are filtered out, at most one weighted item is picked and the amounts
 * are drawn. Rewards gather in one list, and balances change after the last roll. Pity counts and
 * one-time claims are kept in player.Loot and updated during the rolls, so a later roll sees what
 * an earlier one did.
 */
#include "sandbox/rules/economy/Loot.h"
#include "sandbox/rules/economy/Balances.h"

namespace Korvane::Sandbox {

using Items = std::vector<const LootTableItem*>;

std::unique_ptr<IRandom> GetRandom(Player& player) {
    // The counter advances with each call, so the next generator gets another seed, while the same
    // Seed and Rolls give the same sequence again. The sum is unsigned so that it wraps instead of
    // overflowing.
    return MT64RandomFactory::Instance.Create(int(unsigned(player.Seed) + 0x9E3779B9u * unsigned(player.Rolls++)));
}

void Add(std::vector<ResourceQuantity>& to, const ResourceQuantity& quantity) {
    const auto same = std::ranges::find(to, quantity.ResourceId, &ResourceQuantity::ResourceId);
    if (same == to.end())
        to.push_back(quantity);
    else
        same->Quantity += quantity.Quantity;
}

ResourceQuantity DrawAmount(const LootTableItem& item, IRandom& random) {
    // The + 1 makes MaxAmount itself possible, since the upper bound of Next is exclusive.
    return {item.ResourceId, random.Next(item.MinAmount, item.MaxAmount + 1)};
}

const LootTableItem* DrawItem(const Items& items, IRandom& random) {
    int sum = 0;
    for (const auto* item : items) sum += item->DropValue;
    // Weights 5, 3 and 2 sum to 10. A draw of 6 becomes 1 after the first item and -2 after the
    // second, which is returned. A weight of 0 can't turn the value negative, so such an item
    // isn't drawn.
    auto drawn = random.Next(0, sum);
    for (const auto* item : items)
        if ((drawn -= item->DropValue) < 0) return item;
    throw InvalidOperationException("There is nothing to draw from.");
}

/// Picks a weighted item: the first whose pity is due, else at random.
static const LootTableItem* Choose(Player& player, const std::string& tableId, const Items& items, IRandom& random) {
    const auto misses = [&](const LootTableItem* item) -> int& { return player.Loot.Misses[tableId + "/" + item->Id]; };
    const auto due = std::ranges::find_if(
        items, [&](const auto* item) { return item->PityValue > 0 && misses(item) >= item->PityValue - 1; });
    const auto* chosen = due == items.end() ? DrawItem(items, random) : *due;
    for (const auto* item : items)
        if (item->PityValue > 0) misses(item) = item == chosen ? 0 : misses(item) + 1;
    return chosen;
}

static void Roll(Player& player, const LootTable& table, IRandom& random, std::vector<ResourceQuantity>& rewards) {
    const auto isClaimed = [&](const LootTableItem& item) {
        return std::ranges::any_of(player.Loot.Claimed, [&](const ClaimedItem& claimed) {
            return claimed.LootTableId == table.Id && claimed.LootTableItemId == item.Id;
        });
    };
    Items granted, weighted;
    for (const auto& item : table.Items)
        if (!isClaimed(item)) (item.DropBehaviour == DropBehaviour::Always ? granted : weighted).push_back(&item);
    // Pity counts move for the unclaimed weighted items alone. Items that always drop bypass the
    // draw.
    if (!weighted.empty()) granted.push_back(Choose(player, table.Id, weighted, random));
    for (const auto* item : granted) {
        if (item->ClaimableOnlyOnce) player.Loot.Claimed.push_back({player.Profile.Id, table.Id, item->Id});
        Add(rewards, DrawAmount(*item, random));
    }
}

LootResults GrantLoot(Player& player, std::vector<ResourceQuantity> rewards, const std::string& lootTableId,
                      int rolls) {
    if (!lootTableId.empty()) {
        const auto table = GetNonNull(player.Data->LootTables, lootTableId);
        const auto random = GetRandom(player);
        for (int i = 0; i < rolls; ++i) Roll(player, *table, *random, rewards);
    }
    for (const auto& reward : rewards) Grant(player, reward.ResourceId, reward.Quantity);
    return {lootTableId, std::move(rewards), GetAffectedResources(player)};
}

} // namespace Korvane::Sandbox
