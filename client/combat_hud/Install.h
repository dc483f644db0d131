#pragma once

namespace Korvane::Client {

/// Registers the components and asset types that content may name.
void RegisterCombatHud();
void RegisterCharacterViews();

} // namespace Korvane::Client
