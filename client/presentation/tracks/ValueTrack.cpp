/*
 * Builds a mixer that hands each frame's inputs to the track's own Mix, as long as the bound
 * object exists.
 */
#include "client/presentation/tracks/ValueTrack.h"

namespace Korvane::Client {

std::unique_ptr<TrackMixer> ValueTrack::MakeMixer(const ClipContext& context) const {
    struct Mixer : TrackMixer {
        // Held by reference, so the track must outlive its mixer.
        const ValueTrack& track;
        Ref<SceneObject> bound;
        Mixer(const ValueTrack& track, Ref<SceneObject> bound) : track(track), bound(std::move(bound)) {}
        void Mix(double, Inputs inputs) override {
            if (bound) track.Mix(*bound, inputs);
        }
    };
    return std::make_unique<Mixer>(*this, context.bound);
}

} // namespace Korvane::Client
