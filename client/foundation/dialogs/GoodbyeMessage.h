#pragma once
#include "client/foundation/ui/UiBase.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {
class FeatureGateService;

/// Tells the players that the game comes to its end, and where their purchases can go on.
class GoodbyeMessageView : public UiBase {
public:
    std::string MoreInfoLinkURL, TransferLinkURL;
    BOOST_DESCRIBE_CLASS(GoodbyeMessageView, (UiBase), (MoreInfoLinkURL, TransferLinkURL), (),
                         (_moreInfoButton, _transferPurchasesButton, _closeButton))

private:
    void InitializeInternal() override;
    Ref<Button> _moreInfoButton, _transferPurchasesButton, _closeButton;
};

class GoodbyeMessageLoader {
public:
    GoodbyeMessageLoader(IUiService& uiService, FeatureGateService& featureGates)
        : _uiService(uiService), _featureGates(featureGates) {}
    /// Once in a run, when the gate "GoodbyeMessage" is open. True when the dialog is there now.
    bool TryShow();

private:
    IUiService& _uiService;
    FeatureGateService& _featureGates;
    bool _hasBeenShown = false;
};

} // namespace Korvane::Client
