#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallCards(Common::Container& container);

/// Registers the components and asset types that content may name.
void RegisterCombatHud();
void RegisterBarsAndOverlays();
void RegisterCards();
void RegisterCharacterViews();
void RegisterClassicControls();
void RegisterEndScreens();
void RegisterHand();

} // namespace Korvane::Client
