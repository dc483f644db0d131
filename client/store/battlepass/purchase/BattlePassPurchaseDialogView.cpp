/*
 * Sets up the base dialog first, then gives the presenter the product from the state. A state
 * without one reaches VerifyNotNull as null.
 */
#include "client/store/battlepass/purchase/BattlePassPurchaseDialogView.h"
#include "client/store/battlepass/purchase/BattlePassPurchasePresenter.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void BattlePassPurchaseDialogView::InitializeInternal() {
    PurchaseDialogViewBase::InitializeInternal();
    const auto& product = static_cast<StateType&>(*_state).Product;
    _presenter->Setup(*this, *VerifyNotNull(product ? &*product : nullptr, "product"));
}

} // namespace Korvane::Client
