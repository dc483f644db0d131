/*
 * Shows a farewell dialog behind a feature gate and connects its two links and its close button.
 */
#include "client/main/goodbye/GoodbyeMessage.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/platform/Links.h"
#include "client/services/gates/FeatureGateService.h"

namespace Korvane::Client {

void GoodbyeMessageView::InitializeInternal() {
    Listen(_moreInfoButton->Clicked, [this] { OpenLink(*_platform, MoreInfoLinkURL); });
    Listen(_transferPurchasesButton->Clicked, [this] { OpenLink(*_platform, TransferLinkURL); });
    RegisterCloseButton(*_closeButton);
}

bool GoodbyeMessageLoader::TryShow() {
    // A locked gate leaves the flag unset, so a later call can still show the dialog.
    if (_hasBeenShown || _featureGates.Get("GoodbyeMessage")->State.Value() != FeatureGateState::Unlocked) return false;
    _uiService.CreateAndShow(UiId::GoodbyeMessageDialog);
    // Assigns and returns true in one step, after the dialog has been created.
    return _hasBeenShown = true;
}

} // namespace Korvane::Client
