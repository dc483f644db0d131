#pragma once
#include "common/numbers/Random.h"
#include "sandbox/GameData.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// A new generator of the player's own chance. Draw all that a request needs from one.
std::unique_ptr<IRandom> GetRandom(Player& player);

/// Adds equal resources up.
void Add(std::vector<ResourceQuantity>& to, const ResourceQuantity& quantity);
/// An amount between the item's bounds.
ResourceQuantity DrawAmount(const LootTableItem& item, IRandom& random);
/// One of the items, by their weights. Throws an InvalidOperationException when there is none.
const LootTableItem* DrawItem(const std::vector<const LootTableItem*>& items, IRandom& random);

/// Grants the rewards and what a loot table brings in so many rolls. An empty id names no table.
LootResults GrantLoot(Player& player, std::vector<ResourceQuantity> rewards, const std::string& lootTableId,
                      int rolls = 1);

} // namespace Korvane::Sandbox
