/*
 * Keeps a price and the balance of the resource that pays it, and switches the button's look when
 * either changes. Set brings a new price; between calls a signal reports balance changes.
 */
#include "client/main/refill/PurchaseButton.h"
#include "client/services/exchange/PurchaseService.h"

namespace Korvane::Client {

void PurchaseButton::Initialize(std::function<void()> clickedHandle) {
    _clicked = _button->Clicked.Subscribe(std::move(clickedHandle));
    _balanceChanged.emplace(*_signalBus, [this](const PlayerResourceChangedSignal& signal) {
        // Until Set has chosen a resource, balance signals are ignored.
        if (_costResource && signal.PlayerResource->ResourceId == _costResource->Blueprint->Id)
            UpdateState(signal.PlayerResource->Amount);
    });
    _costView->SetButtonText("");
    UpdateState(0);
}

void PurchaseButton::Set(const PurchaseModel& purchaseModel) {
    SetDungeonCostResource(purchaseModel.Source.ResourceId);
    _resourceCost = purchaseModel.GetCurrentSourceAmount();
    if (_resourceCost) {
        _costView->Set(*_costResource, *_resourceCost);
    } else {
        // Without a price the icon still tells which resource would pay, with a dash for the
        // amount.
        _costView->RemoveModel();
        _costView->SetIcon(_costResource->Blueprint->IconAssetPath);
        _costView->SetButtonText("-");
    }
    UpdateState(_costResource->Amount());
}

void PurchaseButton::UpdateState(std::int64_t currentResourceAmount) {
    // At a price of 50, a balance of 50 is enough and 49 is not. Without a price it is inactive at
    // any balance.
    _activeHandler->SetActive(_resourceCost && currentResourceAmount >= *_resourceCost);
}

// Can run twice, from the dialog and again from Destroyed.
void PurchaseButton::Terminate() {
    _clicked.End();
    _balanceChanged.reset();
}

} // namespace Korvane::Client
