#include "client/presentation/studio/presenters/PhotoStudioPresenterBase.h"

namespace Korvane::Client {

void PhotoStudioPresenterBase::Terminate() {
    CancelLoads();
    _photoStudioView->Terminate();
}

} // namespace Korvane::Client
