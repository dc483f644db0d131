#include "client/heroes/rewards/items/RewardItemFactory.h"

namespace Korvane::Client {

RewardItem& RewardItemFactory::Create(const std::string& iconPath, Model::ResourceRarity rarity, int amount) const {
    auto& item = AmountRewardItemFactory::Create(iconPath, amount, {});
    item.SetRarity(rarity);
    return item;
}

ShopRewardItem& ShopRewardItemFactory::Create(const std::string& iconPath, const std::string& amount,
                                              const Ref<SceneObject>& parent) const {
    if (VerifyNotEmpty(amount, "amount") == "0")
        throw ArgumentException("Shop reward item amount cannot be 0!", "amount");
    auto& item = RewardItemFactoryBase::Create(iconPath, parent);
    item.SetAmount(amount);
    return item;
}

DungeonRewardItem& DungeonRewardItemFactory::Create(const Ref<SceneObject>& parent, const std::string& iconPath,
                                                    std::function<void()> clickedHandle) const {
    VerifyNotNull(clickedHandle, "clickedHandle");
    auto& item = RewardItemFactoryBase::Create(iconPath, parent);
    item.SetClickedHandle(std::move(clickedHandle));
    return item;
}

} // namespace Korvane::Client
