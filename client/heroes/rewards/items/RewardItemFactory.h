#pragma once
#include "client/heroes/rewards/items/RewardItem.h"
#include "client/services/resources/ResourceAssets.h"
#include "common/checks/Checks.h"
#include "engine/assets/DiContainerAdapter.h"

/// The factories of reward items. Each throws an ArgumentException, before it creates anything, for an empty icon path
/// or an amount that is not positive.
namespace Korvane::Client {

template <std::derived_from<RewardItemBase> TRewardItem> class RewardItemFactoryBase {
protected:
    RewardItemFactoryBase(const IDiContainerAdapter& diContainerAdapter, const char* templatePath)
        : _diContainerAdapter(diContainerAdapter), _templatePath(templatePath) {}

    TRewardItem& Create(const std::string& iconPath, const Ref<SceneObject>& parent) const {
        VerifyNotEmpty(iconPath, "iconPath");
        auto& item = _diContainerAdapter.InstantiateTemplateResourceForComponent<TRewardItem>(_templatePath, parent);
        item.SetIcon(LoadResourceIcon(iconPath));
        return item;
    }

private:
    const IDiContainerAdapter& _diContainerAdapter;
    const char* const _templatePath;
};

template <std::derived_from<AmountRewardItem> TAmountRewardItem>
class AmountRewardItemFactory : public RewardItemFactoryBase<TAmountRewardItem> {
public:
    TAmountRewardItem& Create(const std::string& iconPath, int amount, const Ref<SceneObject>& parent) const {
        if (amount <= 0) throw ArgumentException("amount", "amount");
        auto& item = RewardItemFactoryBase<TAmountRewardItem>::Create(iconPath, parent);
        item.SetAmount(amount);
        return item;
    }

protected:
    using RewardItemFactoryBase<TAmountRewardItem>::RewardItemFactoryBase;
};

class RewardItemFactory : public AmountRewardItemFactory<RewardItem> {
public:
    explicit RewardItemFactory(IDiContainerAdapter& adapter) : AmountRewardItemFactory(adapter, "Common/RewardItem") {}
    /// The item has no parent yet.
    RewardItem& Create(const std::string& iconPath, Model::ResourceRarity rarity, int amount) const;
};

class OfferPromotionRewardItemFactory : public AmountRewardItemFactory<AmountRewardItem> {
public:
    explicit OfferPromotionRewardItemFactory(IDiContainerAdapter& adapter)
        : AmountRewardItemFactory(adapter, "OfferPromotion/AmountRewardItem") {}
};

class ShopRewardItemFactory : public RewardItemFactoryBase<ShopRewardItem> {
public:
    explicit ShopRewardItemFactory(IDiContainerAdapter& adapter) : RewardItemFactoryBase(adapter, "Shop/RewardItem") {}
    ShopRewardItem& Create(const std::string& iconPath, const std::string& amount,
                           const Ref<SceneObject>& parent) const;
};

class DungeonRewardItemFactory : public RewardItemFactoryBase<DungeonRewardItem> {
public:
    explicit DungeonRewardItemFactory(IDiContainerAdapter& adapter)
        : RewardItemFactoryBase(adapter, "DungeonInfo/RewardItem") {}
    DungeonRewardItem& Create(const Ref<SceneObject>& parent, const std::string& iconPath,
                              std::function<void()> clickedHandle) const;
};

} // namespace Korvane::Client
