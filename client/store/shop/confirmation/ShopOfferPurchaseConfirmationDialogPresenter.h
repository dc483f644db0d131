#pragma once
#include "client/foundation/tasks/ActionWaiter.h"
#include "client/store/gacha/GachaService.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogPresenterBase.h"
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"

namespace Korvane::Client {

class LootTableService;

class ShopOfferPurchaseConfirmationDialogPresenter
    : public OfferPurchaseConfirmationDialogPresenterBase<ShopOfferConfirmationDialogView>,
      public std::enable_shared_from_this<ShopOfferPurchaseConfirmationDialogPresenter> {
public:
    ShopOfferPurchaseConfirmationDialogPresenter(IResourceFacade& resourceFacade,
                                                 const LootTableService& lootTableService)
        : _resourceFacade(resourceFacade), _lootTableService(lootTableService) {}

    void Initialize(ShopOfferConfirmationDialogView& view);
    Task<bool> ConfirmAsync(IProduct product);
    Task<bool> ConfirmAsync(GachaModel gachaModel);

private:
    struct AmountRange {
        std::string ResourceId;
        std::optional<std::int64_t> Min; // none for an exact amount
        std::int64_t Max = 0;
    };

    void Setup(const IProduct& product) const;
    void Setup(const Model::Gacha& gacha) const;
    /// One range for each resource that the table can give.
    std::vector<AmountRange> CalculateGachaRewards(const std::string& lootTableId) const;
    void SetRewards(std::vector<AmountRange> rewards) const;
    void CloseView() const;

    IResourceFacade& _resourceFacade;
    const LootTableService& _lootTableService;
    ActionWaiter<bool> _buttonClickWaiter;
};

} // namespace Korvane::Client
