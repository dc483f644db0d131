#include "client/main/goodbye/GoodbyeMessage.h"
#include "client/main/gates/FeatureGateService.h"
#include "client/foundation/screens/IUiService.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

void GoodbyeMessageView::InitializeInternal() {
    Listen(_moreInfoButton->Clicked, [this] { Device::OpenUrl(MoreInfoLinkURL); });
    Listen(_transferPurchasesButton->Clicked, [this] { Device::OpenUrl(TransferLinkURL); });
    RegisterCloseButton(*_closeButton);
}

bool GoodbyeMessageLoader::TryShow() {
    if (_hasBeenShown || _featureGates.Get("GoodbyeMessage")->State.Value() != FeatureGateState::Unlocked) return false;
    _uiService.CreateAndShow(UiId::GoodbyeMessageDialog);
    return _hasBeenShown = true;
}

} // namespace Korvane::Client
