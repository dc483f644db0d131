#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// A dialog with a purchase button and a close button.
class PurchaseDialogViewBase : public UiBase {
public:
    std::function<void()> PurchaseButtonClicked;
    /// Also called when the dialog is terminated, so that the back key answers like the close button.
    std::function<void()> CloseButtonClicked;

    void Terminate() override;
    BOOST_DESCRIBE_CLASS(PurchaseDialogViewBase, (UiBase), (), (_purchaseButton), (_closeButton))

protected:
    void InitializeInternal() override;

    Ref<Button> _purchaseButton;

private:
    Ref<Button> _closeButton;
};

/// A purchase dialog with a title, a price and the number of purchases left.
class OfferPurchaseConfirmationDialogViewBase : public PurchaseDialogViewBase {
public:
    void SetTitle(const std::string& title) { _title->text = title; }
    void SetPurchaseCap(int purchasesLeft, int purchaseCap);
    void HidePurchaseCap() { _purchaseCapContainer->SetActive(false); }
    void SetPrice(const std::string& priceText) { _price->text = priceText; }
    BOOST_DESCRIBE_CLASS(OfferPurchaseConfirmationDialogViewBase, (PurchaseDialogViewBase), (), (ResourceContentRoot),
                         (_title, _purchaseCap, _price, _purchaseCapContainer))

protected:
    Ref<SceneObject> ResourceContentRoot; // the parent of the listed rewards

private:
    Ref<Label> _title, _purchaseCap, _price;
    Ref<SceneObject> _purchaseCapContainer;
};

} // namespace Korvane::Client
