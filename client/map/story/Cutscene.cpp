/*
 * Plays a list of timelines on one player: Play starts the first, and a stop while the player is
 * running leads to the next, until none is left and Ended is raised.
 */
#include "client/map/story/Cutscene.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

void Cutscene::Created() {
    _director->Apply(*_shots.at(0), 0);
    Listen(_director->Stopped, [this](TimelinePlayer& player) {
        if (player.running()) PlayNext();
    });
    Listen(_skipButton->Clicked, [this] { Skip(); });
}

void Cutscene::Play() {
    for (auto& picture : object().children())
        if (!picture.active()) Screen::Get().Prepare(picture);
    PlayNext();
}

void Cutscene::PlayNext() {
    if (_next == _shots.size()) return Ended();
    _director->Play(_shots[_next++]);
}

/// The next shot finds everything where this one would have left it.
void Cutscene::Skip() {
    if (!_director->playing()) return;
    // Must come before Stop, whose Stopped event starts the next shot.
    _director->Apply(*_director->timeline, _director->duration());
    _director->Stop();
}

} // namespace Korvane::Client
