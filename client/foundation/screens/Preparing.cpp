#include "client/foundation/screens/Preparing.h"
#include "common/tasks/Waits.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

bool Prepare(SceneObject& object, TimelinePlayer& player) {
    if (!Screen::Get().hasWindow()) return true;
    player.Apply(*player.timeline, player.duration());
    const bool isReady = Screen::Get().Prepare(object);
    player.Apply(*player.timeline, player.time);
    return isReady;
}

void PauseUntilPrepared(SceneObject& object, TimelinePlayer& player) {
    constexpr double Limit = 1; // seconds
    PauseUntil(player, [&object, &player, end = World::Get().realTime + Limit] {
        return Prepare(object, player) || World::Get().realTime >= end;
    });
}

Task<> PauseUntil(Ref<TimelinePlayer> player, std::function<bool()> isReady) {
    if (!Screen::Get().hasWindow()) co_return;
    const auto isPaused = [&, timeline = player->timeline] {
        return player && !player->object().destroyed() && player->playing() && player->timeline == timeline;
    };
    player->speed = 0;
    co_await WaitForDrawing([&] { return !isPaused() || isReady(); });
    if (player && (isPaused() || !player->playing())) player->speed = 1; // else another transition has begun
}

Task<> WaitForDrawing(std::function<bool()> isReady) {
    if (!Screen::Get().hasWindow()) co_return;
    bool isOver = false;
    const auto ask = World::Get().DrawingBegins.Subscribe([&] { isOver = isReady(); });
    do co_await NextFrame();
    while (!isOver);
}

std::function<bool()> AllIsPrepared() {
    constexpr double Limit = 10; // seconds
    return [end = World::Get().realTime + Limit] {
        auto& screen = Screen::Get();
        screen.PreloadTextures();
        const auto missing = screen.statistics();
        return missing.missingRasters + missing.coarseRasters == 0 || World::Get().realTime >= end;
    };
}

} // namespace Korvane::Client
