/*
 * Decides which store popup opens over the main screen. StorePopups tries the promotion first, and
 * the battle pass only if no promotion opened and the game is booting.
 */
#include "client/store/offers/OfferPromotionLoader.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"
#include "client/store/offers/OfferPromotionDialogView.h"
#include "client/store/offers/OfferPromotionVerifier.h"

namespace Korvane::Client {

Task<bool> OfferPromotionLoader::TryShowAsync() {
    if (_hasBeenShown) co_return false;
    // Remembered before the wait, to notice below that the player has changed the screen.
    const auto screen = _uiService.CurrentScreen();
    const auto result = co_await _verifier.GetOfferToShowAsync();
    if (result.Status != OfferVerificationStatus::Success || _uiService.CurrentScreen() != screen) co_return false;
    _uiService.CreateAndShow<OfferPromotionDialogView>(UiId::OfferPromotionDialog)
        .Set(*result.Offer, result.OldOfferPrice);
    // Set only after the dialog was opened, so an attempt that found no offer can be repeated
    // later.
    _hasBeenShown = true;
    co_return true;
}

Task<> StorePopups::ShowAsync(bool isGameBooting) {
    const auto isOnMainScreen = [this] { return _uiService.CurrentScreen() == _uiService.GetById(UiId::MainScreen); };
    if (!IsEnabled || !isOnMainScreen() || co_await _promotion.TryShowAsync()) co_return;
    // Asks for the screen again, because the player may have left it while the promotion was being
    // checked.
    if (isGameBooting && isOnMainScreen()) co_await _battlePass.TryShowAsync();
}

} // namespace Korvane::Client
