#include "client/map/dungeon_info/DungeonRewardsPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include <set>

namespace Korvane::Client {

void DungeonRewardsPresenter::Set(IDungeonRewardsView& view, const std::vector<LootTableItem>& lootTableItems) const {
    std::set<std::string_view> shown;
    for (const auto& item : lootTableItems) {
        if (!shown.insert(item.ResourceId).second) continue;
        const auto resource = _resourceFacade.Get(item.ResourceId).Blueprint;
        if (!resource->IconAssetPath.empty()) view.AddItem(resource->IconAssetPath);
    }
}

} // namespace Korvane::Client
