#pragma once
#include "client/presentation/tracks/ValueTrack.h"

namespace Korvane::Client {

struct PositionControlBehaviour : ClipBehaviour {
    float progress = 0;
    Ref<SceneObject> from, to;
    BOOST_DESCRIBE_CLASS(PositionControlBehaviour, (ClipBehaviour), (progress), (), ())
};

struct PositionControlAsset : ClipAssetOf<PositionControlBehaviour> {
    Exposed<> from, to;
    void Prepare(PositionControlBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(PositionControlAsset, (ClipAssetOf), (from, to), (), ())
};

/// Places its object at the weighted sum of its clips' positions; outside all clips that is the world's origin.
struct PositionControlTrack : ValueTrack {
    void Mix(SceneObject& bound, Inputs inputs) const override;
    BOOST_DESCRIBE_CLASS(PositionControlTrack, (ValueTrack), (), (), ())
};

struct UiControlBehaviour : ClipBehaviour {
    vec2 PercentagePosition{0}; // of the reference screen
    vec2 OffsetPosition{0};     // in reference pixels
    vec3 Scale{1}, Rotation{0};
    BOOST_DESCRIBE_CLASS(UiControlBehaviour, (ClipBehaviour), (PercentagePosition, OffsetPosition, Scale, Rotation), (),
                         ())
};

struct UiControlAsset : ClipAssetOf<UiControlBehaviour> {
    BOOST_DESCRIBE_CLASS(UiControlAsset, (ClipAssetOf), (), (), ())
};

/// Places a screen element while its clips' weights add up to a whole; otherwise it stays as it is.
struct UiControlTrack : ValueTrack {
    void Mix(SceneObject& bound, Inputs inputs) const override;
    BOOST_DESCRIBE_CLASS(UiControlTrack, (ValueTrack), (), (), ())
};

} // namespace Korvane::Client
