/*
 * Connects the refill dialog's controls to its presenter. Opening it hands over the exchange from
 * the state, after which the presenter calls back to fill in title, goods and price.
 */
#include "client/main/refill/ResourceRefillDialogView.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/text/TextFormat.h"
#include "client/services/resources/ResourceAssets.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

ResourceRefillState ResourceRefillStateFactory::CreateState() const {
    return {.PurchaseModel = ServiceLocator<GlobalStateService>::Service().PurchaseModelState.Get()};
}

void ResourceRefillDialogView::InitializeInternal() {
    // Comes before Setup, because it clears the button's text and would wipe out a price already
    // shown.
    _purchaseButton->Initialize([this] { _presenter->TryBuyResource(); });
    RegisterCloseButton(*_closeButton);
    // Saved before Setup, which overwrites the label with the finished title.
    _titleFormat = _title->text;
    _presenter->Initialize({*this, *this});
    _presenter->Setup(State().PurchaseModel);
}

void ResourceRefillDialogView::Terminate() {
    _purchaseButton->Terminate();
    UiBase::Terminate();
}

void ResourceRefillDialogView::SetTitleResource(const std::string& name) {
    // Formats the saved template rather than the label, so it can run again when a new day starts.
    _title->text = FormatText(_titleFormat, {name});
}

void ResourceRefillDialogView::SetResourceInfo(const ResourceModel& targetResource, int quantity) {
    _resourceImage->sprite = LoadResourceIcon(targetResource.Blueprint->IconAssetPath);
    _resourceAmountText->text = "+" + ToPresentation(quantity);
}

} // namespace Korvane::Client
