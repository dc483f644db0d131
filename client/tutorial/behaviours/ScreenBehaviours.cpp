/*
 * Opens, closes and hides the screen that a record names, and looks for an open one first. A
 * missing screen is created by the show step, ignored by the close step, and stops the tutorial in
 * the hide step.
 */
#include "client/tutorial/behaviours/ScreenBehaviours.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "common/tasks/Waits.h"
#include <fmt/format.h>

namespace Korvane::Client {

Task<> FtueShowUiScreenBehaviour::ExecuteAsync() {
    const Completion<> shown;
    // The callback holds a copy of `shown` that completes the same task; for a screen already open
    // it is set at once.
    auto screen = _uiService.GetById(Behaviour().UiType);
    if (screen)
        shown.Set();
    else
        screen = _uiService.CreateAndShow(Behaviour().UiType, {}, {}, {*this, [shown] { shown.Set(); }});
    auto& object = screen->object();
    object.SetActive(true);
    // Zero scale makes the screen invisible while it stays active.
    if (Behaviour().Hidden) object.scale = vec3(0);
    if (Behaviour().ScreenSiblingIndex == FtueScreenSiblingIndex::LastSibling) object.SetLastSibling();
    if (Behaviour().ScreenSiblingIndex == FtueScreenSiblingIndex::FirstSibling) object.SetFirstSibling();
    // Waiting for the closing as well keeps the step from hanging if the screen closes before it
    // was ever shown.
    co_await WhenAny(std::vector{shown.task(), screen->Closed()});
    GoToNextBehaviour();
}

void FtueCloseUiScreenBehaviour::OnExecute() {
    if (const auto screen = _uiService.GetById(Behaviour().UiType)) _uiService.Close(screen);
    GoToNextBehaviour();
}

void FtueHideUiScreenBehaviour::OnExecute() {
    const auto screen = _uiService.GetById(Behaviour().UiType);
    if (!screen)
        return Log::Instance().Error(fmt::format("Ui with type {0} was not found!", NameOf(Behaviour().UiType)));
    screen->object().SetActive(false);
    GoToNextBehaviour();
}

} // namespace Korvane::Client
