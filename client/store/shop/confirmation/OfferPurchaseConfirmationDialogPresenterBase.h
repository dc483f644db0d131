/*
 * Fills the common parts of an offer's confirmation dialog from a product.
 */
#pragma once
#include "client/services/payment/PaymentService.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"

namespace Korvane::Client {

/// Shows a product's name, price and purchase cap.
template <std::derived_from<OfferPurchaseConfirmationDialogViewBase> TView>
class OfferPurchaseConfirmationDialogPresenterBase {
protected:
    // `View` must be set before. `PurchaseCap` is read only if `HasPurchaseCap` holds; otherwise
    // the cap's whole container is hidden.
    void SetupProduct(const IProduct& product) const {
        View->SetTitle(product.Name);
        View->SetPrice(product.LocalizedPrice);
        if (HasPurchaseCap(product))
            View->SetPurchaseCap(GetNumRemainingPurchases(product), *product.PurchaseCap);
        else
            View->HidePurchaseCap();
    }

    Ref<TView> View;
};

} // namespace Korvane::Client
