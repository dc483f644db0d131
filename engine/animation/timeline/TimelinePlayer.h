#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Engine {

class World;

/// Plays one timeline at a time. Animated fields keep their last values when it ends.
class TimelinePlayer : public Component {
public:
    enum class Wrap { Hold, Loop, None }; // holds the last frame, repeats, plays once
    DESCRIBE_NESTED_ENUM(Wrap, Hold, Loop, None)

    std::shared_ptr<const Timeline> timeline; // changing it does not affect the current playback
    Wrap wrap = Wrap::None;
    double time = 0; // setting it jumps there; reset to 0 when playback stops
    float speed = 1; // negative: backwards
    bool playWhenCreated = false;
    Bindings bindings;                                       // objects for the names in tracks and clips
    std::vector<std::shared_ptr<const Timeline>> animations; // can be played by name

    /// Plays the timeline from `time`, replacing the current playback without raising `Stopped`. If the timeline is
    /// empty or the player inactive, it stops at the next animation step; `Hold` and `Loop` wait for the player to
    /// become active instead.
    void Play();
    /// From the start.
    void Play(std::shared_ptr<const Timeline> timeline);
    /// Plays one of `animations` from that time. An unknown name does nothing.
    void Play(std::string_view name, double from);
    bool IsPlaying(std::string_view name) const;
    void Stop();
    /// From `Play` until `Stopped`.
    bool playing() const { return bool(_playback); }
    double duration() const { return timeline ? timeline->length : 0; }

    /// Raised once for each playback that was not replaced: at its end, inside `Stop`, or when the player is
    /// deactivated. The player is already idle, so listeners may play, stop or destroy it.
    Event<TimelinePlayer&> Stopped;

    /// Writes the animated fields at that time. Runs no clips and raises no events.
    void Apply(const Timeline& timeline, double time);

    void Bind(const Track& track, const Ref<SceneObject>& object);
    /// The object bound to the track by `Bind` or by name; otherwise the player's own object.
    Ref<SceneObject> Bound(const Track& track) const;

    // ---- driving it from another clock
    /// Starts a playback that moves only through `Advance`.
    void PlayDriven();
    void Advance(double seconds);

    static void AdvanceAll(World& world);

    BOOST_DESCRIBE_CLASS(TimelinePlayer, (Component), (timeline, wrap, speed, playWhenCreated, bindings, animations),
                         (), ())

protected:
    void Created() override;
    void Disabled() override { Stop(); }
    void Destroyed() override { Stop(); }

private:
    struct Playback;
    void Begin(bool driven);
    std::shared_ptr<Playback> _playback;
    std::vector<std::pair<const Track*, Ref<SceneObject>>> _bound;
};

/// Plays single animations: an animation is a timeline.
using ClipAnimation = TimelinePlayer;

} // namespace Engine
