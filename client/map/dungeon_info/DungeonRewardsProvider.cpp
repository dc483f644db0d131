#include "client/map/dungeon_info/DungeonRewardsProvider.h"
#include "client/services/loot/LootTableService.h"

namespace Korvane::Client {

static LootTableItem CertainReward(const ResourceModel& resource, int amount) {
    return {.ResourceId = resource.Blueprint->Id, .DropValue = 100, .MinAmount = amount, .MaxAmount = amount};
}

std::vector<LootTableItem> DungeonRewardsProvider::Get(const DungeonRewards& dungeonRewards) const {
    std::vector items{CertainReward(_resourceFacade.PlayerExperienceResource(), dungeonRewards.PlayerExperience),
                      CertainReward(_resourceFacade.SoftCurrencyResource(), dungeonRewards.SoftCurrencyAmount)};
    if (!dungeonRewards.LootTable) return items;
    if (const auto lootTable = _lootTableService.Get(dungeonRewards.LootTable->LootTableId))
        std::ranges::move(GetAllItemsNested(*lootTable), std::back_inserter(items));
    return items;
}

} // namespace Korvane::Client
