#pragma once
#include "engine/animation/Timeline.h"

namespace Engine {

class World;

/// Plays one timeline at a time. What it has written stays when it ends.
class TimelinePlayer : public Component {
public:
    enum class Wrap { Hold, Loop, None }; // stays on the last picture, begins again, plays once
    DESCRIBE_NESTED_ENUM(Wrap, Hold, Loop, None)

    std::shared_ptr<const Timeline> timeline; // may change at any time: a play keeps its own
    Wrap wrap = Wrap::None;
    double time = 0; // 0 again after a play
    float speed = 1;
    bool playWhenCreated = false;
    Bindings bindings; // of the names in tracks and clips

    /// Plays the timeline, from `time`. One that was playing is replaced without a word. Whether this one can run turns
    /// out at the next step of the frame's animations: without a length, or while the player is inactive, it ends
    /// there. `Hold` and `Loop` wait for the player to be active.
    void Play();
    /// From the start.
    void Play(std::shared_ptr<const Timeline> timeline);
    void Stop();
    /// From `Play` until `Stopped`.
    bool playing() const { return bool(_run); }
    double duration() const { return timeline ? timeline->length : 0; }

    /// Once for each play that was not replaced: at its end, inside `Stop`, and when the player stops being active. The
    /// player is idle by then, so who listens may play, stop or remove it.
    Event<TimelinePlayer&> Stopped;

    /// Writes the values of that moment. No clip starts, and nobody is told.
    void Apply(const Timeline& timeline, double time);

    void Bind(const Track& track, const Ref<SceneObject>& object);
    /// What is bound to the track, by code or under its name; else the player's own object.
    Ref<SceneObject> Bound(const Track& track) const;

    // ---- for who keeps it in step with a time of his own
    /// Plays, but takes no step by itself.
    void PlayLed();
    void Advance(double seconds);

    static void AdvanceAll(World& world);

    BOOST_DESCRIBE_CLASS(TimelinePlayer, (Component), (timeline, wrap, speed, playWhenCreated, bindings), (), ())

protected:
    void Created() override;
    void Disabled() override { Stop(); }
    void Destroyed() override { Stop(); }

private:
    struct Run;
    void Begin(bool led);
    std::shared_ptr<Run> _run;
    std::vector<std::pair<const Track*, Ref<SceneObject>>> _bound;
};

/// Plays single animations: an animation is a timeline.
using ClipAnimation = TimelinePlayer;

} // namespace Engine
