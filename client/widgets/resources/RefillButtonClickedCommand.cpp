/*
 * Prepares what the target screen needs and then opens it. The shop receives its category in the
 * state passed along, while the refill dialog's purchase model goes through the global state.
 * OfferRefill looks for that model first, because Execute insists that it exists.
 */
#include "client/widgets/resources/RefillButtonClickedCommand.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/widgets/messages/TextMessage.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void RefillButtonClickedCommand::Execute(const std::string& resourceId, UiId targetUi,
                                         ShopCategoryId shopCategoryId) const {
    VerifyNotEmpty(resourceId, "resourceId");
    // Stays empty for targets other than the shop.
    AnyUiState state;
    if (targetUi == UiId::ShopScreen) state = ShopScreenState{.InitialCategory = shopCategoryId};
    // The model is published before the dialog is created, so that it is in place when the dialog
    // opens.
    if (targetUi == UiId::ResourceRefillDialog)
        _globalStateService.PurchaseModelState.Update(VerifyNotNull(GetPurchaseModel(resourceId), "purchaseModel"));
    _uiService.CreateAndShow(targetUi, state);
}

void RefillButtonClickedCommand::OfferRefill(const std::string& resourceId) const {
    if (GetPurchaseModel(resourceId))
        Execute(resourceId, UiId::ResourceRefillDialog);
    else
        ShowNotEnoughResources(*_uiService.Current());
}

std::shared_ptr<PurchaseModel> RefillButtonClickedCommand::GetPurchaseModel(const std::string& resourceId) const {
    return _purchaseService.Get("", resourceId);
}

} // namespace Korvane::Client
