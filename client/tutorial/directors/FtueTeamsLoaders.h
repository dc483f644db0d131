#pragma once
#include "client/combat/characters/CombatPresentationTeamsLoader.h"

/// The loaders of the scripted battles: a tap on a combatant selects no target.
namespace Korvane::Client {

using FtueCombatPresentationTeamsLoader = CombatPresentationTeamsLoaderBase;
using FtueHybridCombatPresentationTeamsLoader = HybridTeamsLoaderOf<CombatPresentationTeamsLoaderBase>;

} // namespace Korvane::Client
