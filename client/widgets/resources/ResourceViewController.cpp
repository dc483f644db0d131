#include "client/widgets/resources/ResourceViewController.h"
#include "client/widgets/resources/RefillButtonClickedCommand.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void ResourceViewController::Started() {
    ViewControllerBase::Started();
    if (_resource.empty()) return;
    _view->Set(ServiceLocator<IResourceFacade>::Service().Get(_resource));
    if (!_optionalRefillButton) return;
    Listen(_optionalRefillButton->Clicked, [this] {
        ServiceLocator<RefillButtonClickedCommand>::Service().Execute(_resource, _redirectionTargetUi, _shopCategoryId);
    });
}

} // namespace Korvane::Client
