#pragma once
#include "client/foundation/screens/IUiService.h"
#include "common/container/Container.h"
#include "common/container/Services.h"
#include "common/events/SignalBus.h"
#include "tests/Player.h"
#include "tests/client/TempContent.h"

namespace Korvane::Client {

/// The foundation's UI and scene services, headless. A test may add files to the game's content.
struct ScreensTest : Player {
    const TempContent tempContent;
    SignalBus signals;
    Container container;
    std::vector<std::shared_ptr<ITickable>> ticking;
    Subscription ticks;

    ScreensTest();

    void Write(const std::string& path, const std::string& text) const;
    IUiService& ui();
};

} // namespace Korvane::Client
