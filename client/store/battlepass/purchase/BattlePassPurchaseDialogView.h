/*
 * Declares the dialog for buying the pass, which adds a title and a price to the purchase dialog
 * base. The product arrives in the state: Convert gives that state its concrete type,
 * InitializeInternal relies on this type when it reads the product, and the presenter then fills
 * both labels through SetTitle and SetPrice.
 */
#pragma once
#include "client/services/payment/PaymentService.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"

namespace Korvane::Client {

class BattlePassPurchasePresenter;

struct BattlePassPurchaseScreenState : UiState {
    // Has to be filled before the dialog opens, because InitializeInternal checks for it.
    std::optional<IProduct> Product;
};

/// Sells the pass of this month. `BattlePassPurchaseViewLoader` opens it.
class BattlePassPurchaseDialogView : public PurchaseDialogViewBase {
public:
    using StateType = BattlePassPurchaseScreenState;

    void Construct(std::shared_ptr<BattlePassPurchasePresenter> presenter) { _presenter = std::move(presenter); }
    void SetTitle(const std::string& productName) { _seasonTitle->text = productName; }
    void SetPrice(const std::string& productLocalizedPrice) { _price->text = productLocalizedPrice; }
    BOOST_DESCRIBE_CLASS(BattlePassPurchaseDialogView, (PurchaseDialogViewBase), (), (), (_seasonTitle, _price))

private:
    std::shared_ptr<UiState> Convert(const AnyUiState& state) const override { return state.As<StateType>(); }
    void InitializeInternal() override;

    std::shared_ptr<BattlePassPurchasePresenter> _presenter;
    Ref<Label> _seasonTitle, _price;
};

} // namespace Korvane::Client
