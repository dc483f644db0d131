#include "client/map/dungeon_info/DungeonRewardsView.h"
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include <set>

namespace Korvane::Client {

void DungeonRewardsView::Construct(IResourceFacade& resourceFacade, DungeonRewardItemFactory& itemFactory) {
    _resourceFacade = &resourceFacade;
    _itemFactory = &itemFactory;
}

void DungeonRewardsView::Set(const std::vector<LootTableItem>& lootTableItems) const {
    std::set<std::string_view> shown;
    for (const auto& item : lootTableItems) {
        if (!shown.insert(item.ResourceId).second) continue;
        const auto resource = _resourceFacade->Get(item.ResourceId).Blueprint;
        if (!resource->IconAssetPath.empty()) _itemFactory->Create(_container, resource->IconAssetPath, [] {});
    }
}

} // namespace Korvane::Client
