#pragma once
#include "tests/client/Navigator.h"

namespace Korvane::Client {

/// Plays the Hybrid battle that is starting sensibly and at 4X speed, taps through its end screens, and returns whether
/// it was won.
bool PlayBattle(const Navigator& navigator);

} // namespace Korvane::Client
