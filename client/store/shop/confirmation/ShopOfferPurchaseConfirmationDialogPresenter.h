#pragma once
#include "client/services/gacha/GachaService.h"
#include "client/store/shop/confirmation/ConfirmationPresenterBase.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogPresenterBase.h"
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"

namespace Korvane::Client {

class LootTableService;

class ShopOfferPurchaseConfirmationDialogPresenter
    : public OfferPurchaseConfirmationDialogPresenterBase<ShopOfferConfirmationDialogView>,
      public ConfirmationPresenterBase {
public:
    ShopOfferPurchaseConfirmationDialogPresenter(IResourceFacade& resourceFacade,
                                                 const LootTableService& lootTableService)
        : _resourceFacade(resourceFacade), _lootTableService(lootTableService) {}

    void Initialize(ShopOfferConfirmationDialogView& view) { View = view; }
    Task<bool> ConfirmAsync(const IProduct& product);
    Task<bool> ConfirmAsync(const GachaModel& gachaModel);

private:
    using Rewards = OrderedMap<std::string, std::string>; // from a resource's id to the amount as it is shown

    void Setup(const IProduct& product) const;
    void Setup(const Model::Gacha& gacha) const;
    /// The range of each item of the table. A group of items counts as the resource that it names. Throws if the table
    /// lists a resource twice.
    Rewards CalculateGachaRewards(const std::string& lootTableId) const;
    void SetRewards(const Rewards& rewards) const;

    IResourceFacade& _resourceFacade;
    const LootTableService& _lootTableService;
};

} // namespace Korvane::Client
