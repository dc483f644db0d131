#pragma once
#include "common/numbers/Random.h"
#include "sandbox/GameData.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// The player's next seeded random generator. Use one per request.
std::unique_ptr<IRandom> GetRandom(Player& player);

/// Adds a quantity, merging it with an entry for the same resource.
void Add(std::vector<ResourceQuantity>& to, const ResourceQuantity& quantity);
/// An amount between the item's bounds.
ResourceQuantity DrawAmount(const LootTableItem& item, IRandom& random);
/// One of the items, by their weights. Throws an InvalidOperationException when there is none.
const LootTableItem* DrawItem(const std::vector<const LootTableItem*>& items, IRandom& random);

/// Grants the rewards plus `rolls` rolls of a loot table. An empty id means no table.
LootResults GrantLoot(Player& player, std::vector<ResourceQuantity> rewards, const std::string& lootTableId,
                      int rolls = 1);

} // namespace Korvane::Sandbox
