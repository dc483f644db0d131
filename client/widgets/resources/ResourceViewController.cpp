/*
 * Fills the view from the configured resource at start and connects the optional refill button to
 * the command that opens the configured screen.
 */
#include "client/widgets/resources/ResourceViewController.h"
#include "client/widgets/resources/RefillButtonClickedCommand.h"

namespace Korvane::Client {

void ResourceViewController::Started() {
    ViewControllerBase::Started();
    if (_resource.empty()) return;
    _view->Set(_resources->Get(_resource));
    if (!_optionalRefillButton) return;
    // Checked here because Execute demands a purchase model for this dialog. Other targets need
    // none.
    if (_redirectionTargetUi == UiId::ResourceRefillDialog && !_refill->GetPurchaseModel(_resource)) {
        _optionalRefillButton->SetEnabled(false);
        return _plus->SetActive(false);
    }
    Listen(_optionalRefillButton->Clicked,
           [this] { _refill->Execute(_resource, _redirectionTargetUi, _shopCategoryId); });
}

} // namespace Korvane::Client
