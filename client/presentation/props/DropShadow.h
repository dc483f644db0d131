#pragma once
#include "engine/animation/timeline/Timeline.h"
#include "engine/math/Curve.h"

namespace Engine {
struct Mesh;
}

namespace Korvane::Client {
using namespace Engine;

/// Keeps its object's mesh on the ground under a model, smaller and fainter the higher that is. The ground is at the
/// height of the object's parent. It fades with the model.
class DropShadow : public Component {
public:
    /// Scales the opacity; it is 1 again each time the shadow is enabled.
    void SetTimelineInfluence(float shadowAmount) { _timelineInfluence = shadowAmount; }
    BOOST_DESCRIBE_CLASS(DropShadow, (Component), (), (),
                         (baseSize, heightFade, model, _affectsScale, _scaleCurve, _affectsOpacity, _opacityCurve))

private:
    void Started() override;
    void Enabled() override { _timelineInfluence = 1; }
    void LateUpdated() override;
    void UpdateMesh(float opacityAffects);

    float baseSize = 1;
    float heightFade = 2; // the height at which the curves reach their 0
    Ref<SceneObject> model;
    float _affectsScale = 1, _affectsOpacity = 1; // how much the height counts
    Curve _scaleCurve, _opacityCurve;             // at 1 the model is on the ground
    float _timelineInfluence = 1;
    std::shared_ptr<Mesh> _mesh; // its own copy, for the vertex colours
};

/// Hides or dims the first drop shadow of its timeline's object.
struct ShadowControlBehaviour : ClipBehaviour {
    Ref<DropShadow> _dropShadow;
    bool ShadowActive = true;
    float ShadowAmount = 1;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(ShadowControlBehaviour, (ClipBehaviour), (ShadowActive, ShadowAmount), (), ())
};

struct ShadowControlAsset : ClipAssetOf<ShadowControlBehaviour> {
    void Prepare(ShadowControlBehaviour& copy, const ClipContext& context) const override {
        copy._dropShadow = context.owner.GetInChildren<DropShadow>(true);
    }
    BOOST_DESCRIBE_CLASS(ShadowControlAsset, (ClipAssetOf), (), (), ())
};

} // namespace Korvane::Client
