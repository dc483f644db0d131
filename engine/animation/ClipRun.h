#pragma once
#include "engine/animation/Timeline.h"

namespace Engine {

/// The clips of a timeline while it is played once. Any hook may end the play: then no other is called.
class ClipRun {
public:
    /// Makes the behaviours of all clips that are not over by then.
    ClipRun(std::shared_ptr<const Timeline> timeline, double from,
            const std::function<ClipContext(const Track&)>& context);

    /// Everything up to that moment. What lasts to the end of the timeline may stay inside.
    void GoTo(double time, bool stays = false);
    /// Everything lies ahead again.
    void Rewind();
    void End();
    bool over() const { return _over; }

private:
    enum class Stage { Ahead, Inside, Passed };
    struct Clip {
        const TimelineClip* authored;
        std::unique_ptr<ClipBehaviour> behaviour;
        std::vector<const NumberField*> fields; // one for each curve
        Stage stage = Stage::Ahead;
    };
    void Advance(Clip& clip, double time, bool stays);
    void Leave(Clip& clip);

    std::shared_ptr<const Timeline> _timeline;
    std::vector<Clip> _clips; // in order of their start
    bool _over = false;
};

} // namespace Engine
