#include "bench/FrameMeter.h"
#include "engine/render/Screen.h"
#include "tests/campaign/CampaignPlayer.h"
#include <fstream>
#include <malloc.h>
#include <unistd.h>

namespace Korvane::Client {

/// Of the whole process: the client, the local gateway and the driver with its textures.
static double ResidentMegabytes() {
    double size = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> size >> residentPages;
    return residentPages * sysconf(_SC_PAGESIZE) / 1e6;
}

static double AllocatedMegabytes() {
    const auto heap = mallinfo2();
    return (heap.uordblks + heap.hblkhd) / 1e6;
}

/// Drawing every frame would take hours, so it draws one in every two seconds of a screen.
static void DrawSomeFrames(App& game) {
    game.runFrame = [&game, screen = UiId::DefaultUi, due = 0.](double seconds) mutable {
        game.world.Frame(seconds);
        if (std::exchange(screen, Navigator::Topmost()) != Navigator::Topmost()) due = game.world.realTime + 0.5;
        if (game.world.realTime < due) return;
        Screen::Get().Capture();
        due = game.world.realTime + 2;
    };
}

SCENARIO(MemoryAt1080p) {
    TutorialTest game;
    game.SetScreenSize({1920, 1080});
    DrawSomeFrames(game);
    CampaignPlayer player(game, 1);
    for (const auto& island : player.GetIslands()) player.WinIsland(island);
    Report(state, "after the campaign, MB", ResidentMegabytes(), 400);

    player.WaitForNextSitting();
    double secondRound = 0;
    for (int round = 1; round <= 10; ++round) {
        Navigator{game}.VisitAllRoutes();
        if (round == 2) secondRound = AllocatedMegabytes();
    }
    Report(state, "after ten rounds of screens, MB", ResidentMegabytes(), 400);
    Report(state, "heap growth from round 2, MB", AllocatedMegabytes() - secondRound, 1);
}

} // namespace Korvane::Client
