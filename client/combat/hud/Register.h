#pragma once

namespace Korvane::Client {

/// Registers the components and asset types that content may name.
void RegisterCombatHud();
void RegisterBarsAndOverlays();
void RegisterClassicControls();
void RegisterEndScreens();
void RegisterHand();

} // namespace Korvane::Client
