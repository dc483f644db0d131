#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Engine {

/// Runs a timeline's clips during one playback. Any hook may end the playback; no further hooks run then.
class ClipPlayback {
public:
    /// Creates the behaviours and mixers. Clips that have ended by `from` run only after a jump back.
    ClipPlayback(std::shared_ptr<const Timeline> timeline, double from,
                 const std::function<ClipContext(const Track&)>& context);

    /// Runs all clips up to that time, then the mixers. With `holdAtEnd`, clips that last to the timeline's end stay
    /// active. Going back in time exits the clips that lie ahead and lets those that had ended run again.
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
    struct Mixer {
        std::unique_ptr<TrackMixer> mixer;
        std::vector<TrackMixer::Input> inputs;
    };
    void AddTrack(const Track& track, const ClipContext& context, double from);
    void JumpBack(double time);
    void Advance(Clip& clip, double time, bool holdAtEnd);
    void Exit(Clip& clip);

    std::shared_ptr<const Timeline> _timeline;
    std::vector<Clip> _clips; // in order of their start
    std::vector<Mixer> _mixers;
    double _time;
    bool _finished = false;
};

} // namespace Engine
