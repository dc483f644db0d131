/*
 * Fires an action when a timeline's time passes the start of an event clip. Each clip builds its
 * action when its behaviour is made, and the track's mixer compares the time of the last mix with
 * the present one to decide when to call it. The actions either set the player's time or publish a
 * message.
 */
#include "client/presentation/tracks/EventTracks.h"
#include "client/presentation/triggers/AnimationMessages.h"

namespace Korvane::Client {
namespace {

struct EventTrackBehaviour : ClipBehaviour {
    EventTrackClip::Trigger trigger;
};

struct EventTrackMixerBehaviour : TrackMixer {
    // Lies before any clip, so that one starting at 0 still fires in the first mix.
    double lastTime = -1;
    void Mix(double time, std::span<const Input> inputs) override {
        const double before = std::exchange(lastTime, time);
        for (const auto& [clip, behaviour] : inputs) {
            const auto* event = dynamic_cast<const EventTrackBehaviour*>(&behaviour);
            // Played forward, a clip that starts at 2 fires on the step from 1.9 to 2.1 and not on
            // the next to 2.2. The start is tested, not the overlap, so a clip shorter than a
            // frame is not missed.
            if (event && (time >= clip.start ? before < clip.start : time < before))
                event->trigger(float(clip.duration));
        }
    }
};

} // namespace

std::unique_ptr<ClipBehaviour> EventTrackClip::Make(const ClipContext& context) const {
    auto behaviour = std::make_unique<EventTrackBehaviour>();
    // References are resolved here once, not each time the event fires.
    behaviour->trigger = MakeTrigger(context);
    return behaviour;
}

std::unique_ptr<TrackMixer> EventTrack::MakeMixer(const ClipContext&) const {
    return std::make_unique<EventTrackMixerBehaviour>();
}

EventTrackClip::Trigger JumpToTimeEvent::MakeTrigger(const ClipContext& context) const {
    return [player = context.Resolve(TimelinePlayer), time = RestartAt](float) { player->time = time; };
}

EventTrackClip::Trigger RestartEvent::MakeTrigger(const ClipContext& context) const {
    return [player = context.Resolve(Director)](float) { player->time = 0; };
}

EventTrackClip::Trigger CameraEvent::MakeTrigger(const ClipContext&) const {
    // The clip's length travels with the message as its duration.
    return [type = Type](float duration) { PublishFromAnimation(TriggerCameraEventMessage(type, duration)); };
}

EventTrackClip::Trigger CameraShakeEvent::MakeTrigger(const ClipContext&) const {
    return
        [strength = Strength](float duration) { PublishFromAnimation(TriggerCameraShakeMessage(strength, duration)); };
}

} // namespace Korvane::Client
