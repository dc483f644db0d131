#include "client/widgets/indicators/PipPresenterBase.h"
#include "client/services/tutorial/FtueService.h"

namespace Korvane::Client {

void PipPresenterBase::UpdateStatus() {
    if (!View) return;
    const bool isAllowed = _ftueService.IsFtueDone(), hasBanner = isAllowed && ShouldEnableBanner();
    View->EnableBanner(hasBanner);
    View->EnablePip(isAllowed && !hasBanner && ShouldEnablePip());
}

} // namespace Korvane::Client
