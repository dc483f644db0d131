#include "client/widgets/controls/ButtonDelay.h"
#include "common/tasks/Waits.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {

Task<> ButtonDelay::IgnoreFirstTaps() {
    constexpr std::chrono::milliseconds DoubleTapTime(350);
    const auto button = object().Get<Button>();
    button->SetEnabled(false); // `interactable` would grey it, and belongs to its owner
    co_await Delay(DoubleTapTime);
    button->SetEnabled(true);
}

} // namespace Korvane::Client
