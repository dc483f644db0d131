#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {
class FeatureGateService;

/// Announces that the game is shutting down, and where purchases can be transferred.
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
    /// Shows the dialog once per run if the gate "GoodbyeMessage" is unlocked. Returns whether it did.
    bool TryShow();

private:
    IUiService& _uiService;
    FeatureGateService& _featureGates;
    bool _hasBeenShown = false;
};

} // namespace Korvane::Client
