#pragma once
#include "client/store/battlepass/purchase/BattlePassPurchaseDialogView.h"

namespace Korvane::Client {

class BattlePassPayment;
class IUiService;

class BattlePassPurchasePresenter : public std::enable_shared_from_this<BattlePassPurchasePresenter> {
public:
    BattlePassPurchasePresenter(BattlePassPayment& payment, IUiService& uiService)
        : _payment(payment), _uiService(uiService) {}
    void Setup(BattlePassPurchaseDialogView& view, const IProduct& product);

private:
    Task<> OnPurchaseButtonClicked();
    /// Closes the dialog afterwards, whatever the outcome.
    Task<Vantor::PurchaseStatus> Purchase();
    void Tell(std::string message) const;
    void OnCloseButtonClicked();

    BattlePassPayment& _payment;
    IUiService& _uiService;
    Ref<BattlePassPurchaseDialogView> _view;
    IProduct _product;
    bool _purchasing = false;
};

} // namespace Korvane::Client
