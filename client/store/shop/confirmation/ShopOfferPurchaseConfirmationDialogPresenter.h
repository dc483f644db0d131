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
    struct AmountRange {
        std::string ResourceId;
        std::optional<std::int64_t> Min; // none for an exact amount
        std::int64_t Max = 0;
    };

    void Setup(const IProduct& product) const;
    void Setup(const Model::Gacha& gacha) const;
    /// One range for each resource of the table. A group of items counts as the resource that it names.
    std::vector<AmountRange> CalculateGachaRewards(const std::string& lootTableId) const;
    void SetRewards(std::vector<AmountRange> rewards) const;

    IResourceFacade& _resourceFacade;
    const LootTableService& _lootTableService;
};

} // namespace Korvane::Client
