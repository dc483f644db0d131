#include "client/map/dungeon_info/DungeonRewardsView.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"

namespace Korvane::Client {

void DungeonRewardsView::Construct(std::shared_ptr<DungeonRewardsPresenter> presenter,
                                   DungeonRewardItemFactory& itemFactory) {
    _presenter = std::move(presenter);
    _itemFactory = &itemFactory;
}

void DungeonRewardsView::AddItem(const std::string& iconPath) {
    _itemFactory->Create(_container, iconPath, [] {}); // a tap on a reward does nothing
}

} // namespace Korvane::Client
