/*
 * Lets a routine or a task wait for a timeline player, by looking again and again whether it still
 * plays.
 */
#include "client/presentation/timelines/TimelinePlayerExtensions.h"

namespace Korvane::Client {

static void VerifyPlaysOnce(const TimelinePlayer& player) {
    if (player.wrap != TimelinePlayer::Wrap::None)
        throw InvalidOperationException(
            "Playable director can't be waited for completion if extrapolationMode is not set to None");
}

Routine WaitUntilCompleted(Ref<TimelinePlayer> player) {
    // The player must exist at this point; the loop then checks it on each pass, as it may vanish
    // between frames.
    VerifyPlaysOnce(*player);
    while (player && player->playing()) co_await NextFrame();
}

Task<> WaitUntilCompletedAsync(Ref<TimelinePlayer> player) {
    // About one frame at 60 frames a second, which is 16.7 ms.
    constexpr std::chrono::milliseconds FrameTime(17);
    VerifyPlaysOnce(*player);
    while (player && player->playing()) co_await RealTimeDelay(FrameTime);
}

} // namespace Korvane::Client
