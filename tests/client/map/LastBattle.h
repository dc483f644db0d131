#pragma once
#include "tests/client/HandPlayer.h"
#include "tests/client/map/DungeonUiTest.h"

namespace Korvane::Client {

/// Plays the story's last battle from the hub, by taps. The end screens are still to be left.
inline void WinLastBattle(DungeonUiTest& game) {
    auto player = Sandbox::NewPlayer().Level(20).Finished("pillow_12");
    for (const auto* hero : {"Bram", "Fenna", "Mogga"}) player.Owns(hero, {.level = 30, .tier = 5});
    game.Begin(player);
    game.EnterIsland();
    game.Tap("breakfast_01");
    game.HearStory();
    game.TapAndWait("Start");
    game.TapAndWait("Ready");
    HandPlayer{game}.PlayToTheEnd();
}

} // namespace Korvane::Client
