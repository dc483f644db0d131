#pragma once
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {

/// Plays the game's own tutorial with its fingers, going by what the overlay shows: it taps where the hole is.
class TutorialPlayer {
public:
    explicit TutorialPlayer(TutorialApp& app) : app(app) {}

    TutorialApp& app;
    /// Called when a lesson waits for the player, before the player acts.
    std::function<void(const FtueStepBehaviour&)> beforeActing;
    bool tapsTwice = false;

    /// Plays until the condition holds at the end of a frame or of a gesture. Fails if it doesn't in ten minutes.
    void PlayUntil(const std::function<bool()>& condition);
    void PlayToTheEnd();
    void PlayToStep(const std::string& id);
    /// Stops when the behaviour with that analytics description waits for the player.
    void PlayToLesson(const std::string& description);

    /// The highlight's hole, in pixels.
    Rect Hole() const;
    void TapAt(vec2 pixel) const;

private:
    /// Whether the current behaviour has waited for the player long enough to have been read.
    bool IsLessonReady();
    void DoLesson(const FtueStepBehaviour& lesson);
    /// False if there is nothing to do but wait.
    bool TryActOutsideLessons();

    const FtueStepBehaviour* _lesson = nullptr;
    double _lessonStart = 0;
};

} // namespace Korvane::Client
