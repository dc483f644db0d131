#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Korvane::Client {
using namespace Engine;

/// A track whose mixer keeps nothing between frames: it applies the weighted clips to the track's bound object.
struct ValueTrack : MixerTrack {
    using Inputs = std::span<const TrackMixer::Input>;
    std::unique_ptr<TrackMixer> MakeMixer(const ClipContext& context) const final;
    BOOST_DESCRIBE_CLASS(ValueTrack, (MixerTrack), (), (), ())

protected:
    /// Called in every frame, outside all clips too, as long as the bound object exists.
    virtual void Mix(SceneObject& bound, Inputs inputs) const = 0;
};

/// Calls `f` with each input's behaviour that is a T, in the track's order.
template <class T, class F> void ForEachInput(ValueTrack::Inputs inputs, F f) {
    for (const auto& input : inputs)
        if (const auto* behaviour = dynamic_cast<const T*>(&input.behaviour)) f(*behaviour);
}

} // namespace Korvane::Client
