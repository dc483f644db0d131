#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class FeatureGateService;
class IVantorService;

/// Announces that the game is shutting down, and where purchases can be transferred.
class GoodbyeMessageView : public UiBase {
public:
    std::string MoreInfoLinkURL, TransferLinkURL;

    void Construct(const IVantorService& platform) { _platform = &platform; }
    BOOST_DESCRIBE_CLASS(GoodbyeMessageView, (UiBase), (MoreInfoLinkURL, TransferLinkURL), (),
                         (_moreInfoButton, _transferPurchasesButton, _closeButton))

private:
    void InitializeInternal() override;
    const IVantorService* _platform = nullptr;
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
