/*
 * Resolves the product, shows the purchase dialog and waits for it to close, with one flag held
 * for the whole time to keep a second call out.
 */
#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/store/battlepass/BattlePassPayment.h"
#include "client/store/battlepass/purchase/BattlePassPurchaseDialogView.h"
#include "common/tasks/ScopedFlag.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<> BattlePassPurchaseViewLoader::TryShowAsync() {
    if (!_battlePassService.IsForSale() || _isShowing) co_return;
    const ScopedFlag showing(_isShowing);

    const auto screen = _uiService.CurrentScreen();
    const auto product = co_await _payment.Resolve();
    // Asked again because the wait for the product can outlast the first answer.
    if (_uiService.CurrentScreen() != screen || !_battlePassService.IsForSale()) co_return;
    co_await _uiService.CreateAndShow(UiId::BattlePassPurchaseDialog, BattlePassPurchaseScreenState{.Product = product})
        .Closed();
}

Task<bool> BattlePassPurchaseViewLoader::TryActivateBattlePass() {
    co_await TryAwait(TryShowAsync(), "Error when trying to activate BattlePass in BattlePassDialog");
    // Read from the service and not from the outcome of the dialog, so a player who owned the pass
    // before gets true although nothing was opened.
    co_return _battlePassService.OwnsBattlePass();
}

} // namespace Korvane::Client
