#pragma once

namespace Korvane::Client {

/// Registers the components of the battle preparation screen and its state factory for content.
void RegisterBattlePreparation();

} // namespace Korvane::Client
