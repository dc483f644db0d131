#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Engine {

/// Runs a timeline's clips during one playback. Any hook may end the playback; no further hooks run then.
class ClipPlayback {
public:
    /// Creates the behaviours of all clips that have not ended by `from`.
    ClipPlayback(std::shared_ptr<const Timeline> timeline, double from,
                 const std::function<ClipContext(const Track&)>& context);

    /// Runs all clips up to that time. With `holdAtEnd`, clips that last to the timeline's end stay active.
    void GoTo(double time, bool holdAtEnd = false);
    /// Exits active clips and makes all clips pending again.
    void Rewind();
    void End();
    bool finished() const { return _finished; }

private:
    enum class Stage { Pending, Active, Done };
    struct Clip {
        const TimelineClip* authored;
        std::unique_ptr<ClipBehaviour> behaviour;
        std::vector<const AnimatableField*> fields; // one for each curve
        Stage stage = Stage::Pending;
    };
    void Advance(Clip& clip, double time, bool holdAtEnd);
    void Exit(Clip& clip);

    std::shared_ptr<const Timeline> _timeline;
    std::vector<Clip> _clips; // in order of their start
    bool _finished = false;
};

} // namespace Engine
