#pragma once
#include "tests/client/Navigator.h"

namespace Korvane::Client {

/// From the hub and back: claims the gifts, quests and rewards of the pass that the hub's buttons announce, and spends
/// spare Sunbeads and Buttons on chests.
void RunErrands(const Navigator& navigator);

} // namespace Korvane::Client
