/*
 * Destroys the cover's whole object 0.35 seconds after it is enabled.
 */
#include "client/widgets/controls/DoubleTapGuard.h"

namespace Korvane::Client {

Routine DoubleTapGuard::Expire() {
    constexpr Seconds DoubleTapTime{0.35};
    co_await DoubleTapTime;
    object().Destroy();
}

} // namespace Korvane::Client
