/*
 * Holds scene names as compile-time strings and picks the combat scene to load, which is the
 * hybrid one in every case.
 */
#pragma once

namespace Korvane::Client {

struct SceneNames {
    static constexpr const char *Main = "Main", *CombatClassic = "CombatClassic", *CombatHybrid = "CombatHybrid",
                                *Ftue = "Ftue", *FtueClassicCombat = "FtueClassicCombat",
                                *FtueHybridCombat = "FtueHybridCombat", *FtueLabyrinth = "FtueLabyrinth";
    static constexpr const char* GetCorrectCombatScene() { return CombatHybrid; }
};

} // namespace Korvane::Client
