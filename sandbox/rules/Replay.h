#pragma once
#include "combat_engine/classic/CombatAction.h"
#include "combat_engine/hybrid/CombatAction.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

// Fights a battle once more as it was recorded and returns its stars. Throws an InvalidOperationException that tells
// the first action that could not have happened, or that the battle was not won.

int Replay(const GameData& data, const StartedBattle& battle, const Combat::Hybrid::CombatRecording& recording);
int Replay(const GameData& data, const StartedBattle& battle, const Combat::Classic::CombatRecording& recording);

} // namespace Korvane::Sandbox
