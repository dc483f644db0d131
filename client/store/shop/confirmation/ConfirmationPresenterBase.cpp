/*
 * Turns the two buttons of a purchase dialog into one awaited answer.
 */
#include "client/store/shop/confirmation/ConfirmationPresenterBase.h"
#include "client/foundation/tasks/ActionWaiter.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"
#include "common/errors/Finally.h"

namespace Korvane::Client {

Task<bool> ConfirmationPresenterBase::WaitForConfirmationAsync(Ref<PurchaseDialogViewBase> view,
                                                               std::function<void()> setup) {
    // Runs on every way out; the view may be gone by then.
    const Finally close([&view] {
        if (view) view->Close();
    });
    const ActionWaiter<bool> buttonClickWaiter;
    // The actions must be in place before the wait, or a tap would go unanswered.
    view->PurchaseButtonClicked = buttonClickWaiter.CreateWaitableAction(true);
    view->CloseButtonClicked = buttonClickWaiter.CreateWaitableAction(false);
    setup();
    co_return co_await buttonClickWaiter.WaitForActionInvocationAsync();
}

} // namespace Korvane::Client
