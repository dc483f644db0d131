#pragma once
#include "client/presentation/cameras/CameraMessages.h"
#include "engine/animation/timeline/TimelinePlayer.h"

/// Tracks whose clips fire when the time crosses their start, and when it goes back to before their start.
namespace Korvane::Client {
using namespace Engine;

struct EventTrackClip : ClipAsset {
    /// Gets the clip's duration.
    using Trigger = std::function<void(float duration)>;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const final;
    BOOST_DESCRIBE_CLASS(EventTrackClip, (ClipAsset), (), (), ())

protected:
    virtual Trigger MakeTrigger(const ClipContext& context) const = 0;
};

struct EventTrack : MixerTrack {
    std::unique_ptr<TrackMixer> MakeMixer(const ClipContext&) const override;
    BOOST_DESCRIBE_CLASS(EventTrack, (MixerTrack), (), (), ())
};

/// Sets a player's time.
struct JumpToTimeEvent : EventTrackClip {
    Exposed<Engine::TimelinePlayer> TimelinePlayer;
    float RestartAt = 0; // in seconds
    Trigger MakeTrigger(const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(JumpToTimeEvent, (EventTrackClip), (TimelinePlayer, RestartAt), (), ())
};

/// Sets a player's time to 0.
struct RestartEvent : EventTrackClip {
    Exposed<TimelinePlayer> Director;
    Trigger MakeTrigger(const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(RestartEvent, (EventTrackClip), (Director), (), ())
};

struct CameraEventTrack : EventTrack {
    BOOST_DESCRIBE_CLASS(CameraEventTrack, (EventTrack), (), (), ())
};

/// Asks the camera rig for one of its moves.
struct CameraEvent : EventTrackClip {
    CameraEventType Type = CameraEventType::CameraLeftTrigger;
    Trigger MakeTrigger(const ClipContext&) const override;
    BOOST_DESCRIBE_CLASS(CameraEvent, (EventTrackClip), (Type), (), ())
};

/// Asks the camera rig for a shake: the long one if the clip lasts more than half a second.
struct CameraShakeEvent : EventTrackClip {
    float Strength = 0;
    Trigger MakeTrigger(const ClipContext&) const override;
    BOOST_DESCRIBE_CLASS(CameraShakeEvent, (EventTrackClip), (Strength), (), ())
};

} // namespace Korvane::Client
