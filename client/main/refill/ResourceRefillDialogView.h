/*
 * Declares the refill dialog and the state it opens with. The factory reads the exchange when the
 * state is created, and the view passes it to the presenter. From then on the presenter drives the
 * view through the IResourceRefillDialogView interface, while the view forwards taps and frame
 * updates to it.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/refill/PurchaseButton.h"
#include "client/main/refill/ResourceRefillDialogPresenter.h"

namespace Korvane::Client {

struct ResourceRefillState : UiState {
    std::shared_ptr<Client::PurchaseModel> PurchaseModel;
};

/// Takes the exchange from the global state, where the refill command has put it.
struct ResourceRefillStateFactory : UiStateFactoryOf<ResourceRefillState> {
    ResourceRefillState CreateState() const override;
    BOOST_DESCRIBE_CLASS(ResourceRefillStateFactory, (UiStateFactoryOf<ResourceRefillState>), (), (), ())
};

/// Sells a resource for another one. Open it with a `RefillButtonClickedCommand`.
class ResourceRefillDialogView : public UiBaseOf<ResourceRefillState>, public IResourceRefillDialogView {
public:
    // The presenter is kept by address and has to outlive the dialog.
    void Construct(ResourceRefillDialogPresenter& presenter) { _presenter = &presenter; }
    void Terminate() override;

    // Takes the same path as a tap on the close button.
    void CloseDialog() override { OnCloseButtonClicked(); }
    // Replaces the whole title, without the template that SetTitleResource fills.
    void SetTitle(const std::string& title) override { _title->text = title; }
    void SetTitleResource(const std::string& name) override;
    void SetResourceInfo(const ResourceModel& targetResource, int quantity) override;
    void SetButtonInfo(const PurchaseModel& purchaseModel) override { _purchaseButton->Set(purchaseModel); }
    BOOST_DESCRIBE_CLASS(ResourceRefillDialogView, (UiBaseOf<ResourceRefillState>), (), (),
                         (_title, _resourceImage, _resourceAmountText, _purchaseButton, _closeButton))

private:
    void InitializeInternal() override;
    // Lets the presenter notice the change of day while the dialog is open.
    void Updated() override { _presenter->Update(); }

    ResourceRefillDialogPresenter* _presenter = nullptr;
    // The label's text as it was before the first resource name went in.
    std::string _titleFormat;
    Ref<Label> _title, _resourceAmountText;
    Ref<Image> _resourceImage;
    Ref<PurchaseButton> _purchaseButton;
    Ref<Button> _closeButton;
};

} // namespace Korvane::Client
