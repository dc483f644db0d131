/*
 * Holds a transition at its start until what it reveals can be drawn. Without a window there is
 * nothing to wait for, so nothing is paused.
 */
#include "client/foundation/screens/Preparing.h"
#include "common/tasks/Waits.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

bool Prepare(SceneObject& object, TimelinePlayer& player) {
    if (!Screen::Get().hasWindow()) return true;
    // Shows the end pose just long enough to request its rasters; the current pose is put back
    // below.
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
    bool isOver = false;
    // The order protects isReady: it is not called once the player or its object is gone.
    const auto ask = World::Get().DrawingBegins.Subscribe([&] { isOver = !isPaused() || isReady(); });
    // The player still counts as playing at speed 0, and UiBase recognises a waiting element by
    // this pair.
    player->speed = 0;
    do co_await NextFrame();
    while (!isOver);
    if (player && (isPaused() || !player->playing())) player->speed = 1; // else another transition has begun
}

} // namespace Korvane::Client
