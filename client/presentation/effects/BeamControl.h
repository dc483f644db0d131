#pragma once
#include "client/presentation/fighters/TargetView.h"
#include "engine/animation/timeline/Timeline.h"
#include "engine/render/renderers/LineRenderer.h"

namespace Korvane::Client {

/// Stretches a line between two points on the way from the source (0) to the ability's first target (1).
struct BeamControlBehaviour : ClipBehaviour {
    Ref<LineRenderer> _beam;
    Ref<SceneObject> _beamSource, _beamEnd; // the end is optional; it rides on the front and looks back
    Ref<TargetView> _target;
    float lerpFront = 0, lerpBack = 0;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(BeamControlBehaviour, (ClipBehaviour), (lerpFront, lerpBack), (), ())
};

struct BeamControlAsset : ClipAssetOf<BeamControlBehaviour> {
    Exposed<LineRenderer> beam;
    Exposed<> beamSource, beamEndObject;
    void Prepare(BeamControlBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(BeamControlAsset, (ClipAssetOf), (beam, beamSource, beamEndObject), (), ())
};

} // namespace Korvane::Client
