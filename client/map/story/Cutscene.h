#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A part of the story that plays by itself, one timeline after another. A tap skips to the next one.
class Cutscene : public Component {
public:
    /// Until then the first picture stands still.
    void Play();
    /// Raised once, after the last timeline.
    Event<> Ended;
    BOOST_DESCRIBE_CLASS(Cutscene, (Component), (), (), (_director, _shots, _skipButton))

private:
    void Created() override;
    void PlayNext();
    void Skip();

    Ref<TimelinePlayer> _director;
    std::vector<std::shared_ptr<const Timeline>> _shots;
    Ref<Button> _skipButton;
    std::size_t _next = 0; // shot
};

} // namespace Korvane::Client
