/*
 * Keeps what the purchase dialog needs between Setup and its end: the view, its own copy of the
 * product, and a flag that blocks both a second purchase and the close button.
 */
#pragma once
#include "client/store/battlepass/purchase/BattlePassPurchaseDialogView.h"

namespace Korvane::Client {

class BattlePassPayment;

class BattlePassPurchasePresenter : public std::enable_shared_from_this<BattlePassPurchasePresenter> {
public:
    explicit BattlePassPurchasePresenter(BattlePassPayment& payment) : _payment(payment) {}
    void Setup(BattlePassPurchaseDialogView& view, const IProduct& product);

private:
    /// Closes the dialog afterwards, whatever the outcome.
    Task<> OnPurchaseButtonClicked();
    void OnCloseButtonClicked();

    BattlePassPayment& _payment;
    Ref<BattlePassPurchaseDialogView> _view;
    IProduct _product;
    bool _purchasing = false;
};

} // namespace Korvane::Client
