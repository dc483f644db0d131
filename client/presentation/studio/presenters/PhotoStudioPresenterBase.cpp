/*
 * Starts and ends a presenter's hold on a studio, and keeps the flag that guards its use in
 * between.
 */
#include "client/presentation/studio/presenters/PhotoStudioPresenterBase.h"

namespace Korvane::Client {

void PhotoStudioPresenterBase::TakeStudio(PhotoStudioType studioType) {
    // Runs the override of a derived presenter, and must come before the flag is set, because it
    // clears it.
    Terminate();
    _photoStudioView->Initialize(studioType);
    _initialized = true;
}

void PhotoStudioPresenterBase::VerifyInitialized() const {
    if (!_initialized) throw InvalidOperationException("The presenter has no photo studio; call Initialize first.");
}

void PhotoStudioPresenterBase::Terminate() {
    _initialized = false;
    CancelLoads();
    _photoStudioView->Terminate();
}

} // namespace Korvane::Client
