#pragma once
#include "combat_engine/classic/CombatAction.h"
#include "combat_engine/hybrid/CombatAction.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

// Replays a recorded battle and returns its rating. Throws an InvalidOperationException that names the first invalid
// action, or says that the battle was not won.

int Replay(const GameData& data, const StartedBattle& battle, const Combat::Hybrid::CombatRecording& recording);
int Replay(const GameData& data, const StartedBattle& battle, const Combat::Classic::CombatRecording& recording);

} // namespace Korvane::Sandbox
