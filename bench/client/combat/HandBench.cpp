#include "bench/FrameMeter.h"
#include "tests/client/combat/hud/HandTest.h"

namespace Korvane::Client {

/// The longest frame of the first deal, and the average frame while one of its six cards is dragged to and fro.
SCENARIO(HandDealtAndDragged) {
    HandTest battle;
    OpenWindow();
    battle.BeginIn({{"bbbb"}});
    battle.Enter("arena0", {"Bram", "Fenna", "Mogga", "Liss"});
    battle.WaitFor("PlayerTurn");
    MeasureLongestFrame(state, battle, [&] { battle.hand.WaitForMove(); });

    const vec2 right = battle.hand.PixelOf(0), left = battle.hand.PixelOf(5);
    battle.Touch(Touch::Phase::Began, right);
    MeasureFrames(state, battle, [&] {
        for (int frame = 1; frame <= 60; ++frame)
            battle.Touch(Touch::Phase::Moved, glm::mix(left, right, std::abs(std::cos(frame * 0.1f))));
    });
}

} // namespace Korvane::Client
