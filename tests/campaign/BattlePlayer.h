#pragma once
#include "tests/client/Navigator.h"
#include <atomic>

namespace Korvane::Client {

/// Plays the Hybrid battle that is starting sensibly and at 4X speed, taps through its end screens, and returns whether
/// it was won. To look ahead, the player needs the seed that the gateway has given the battle.
bool PlayBattle(const Navigator& navigator, const std::atomic<int>& seed);

} // namespace Korvane::Client
