#include "client/foundation/dialogs/GoodbyeMessage.h"
#include "client/foundation/gates/FeatureGateService.h"
#include "client/foundation/ui/IUiService.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

void GoodbyeMessageView::InitializeInternal() {
    Listen(_moreInfoButton->Clicked, [this] { Device::Open(MoreInfoLinkURL); });
    Listen(_transferPurchasesButton->Clicked, [this] { Device::Open(TransferLinkURL); });
    RegisterCloseButton(*_closeButton);
}

bool GoodbyeMessageLoader::TryShow() {
    if (_hasBeenShown || _featureGates.Get("GoodbyeMessage")->State.Value() != FeatureGateState::Unlocked) return false;
    _uiService.CreateAndShow(UiId::GoodbyeMessageDialog);
    return _hasBeenShown = true;
}

} // namespace Korvane::Client
