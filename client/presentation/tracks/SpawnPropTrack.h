#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Korvane::Client {
using namespace Engine;

/// Shows the prop "Props/NAME/NAME" under its track's object while the clip lasts. The prop grows and shrinks with the
/// clip's weight. A missing one is silently left out.
struct SpawnPropBehaviour : ClipBehaviour {
    std::string PropOption = "None"; // the prop's name
    vec3 Position{0}, Rotation{0}, Scale{1};
    Ref<SceneObject> Parent, Prop;

    void Started() override;
    void Updated(double, double) override;
    void Exited() override;
    BOOST_DESCRIBE_CLASS(SpawnPropBehaviour, (ClipBehaviour), (PropOption, Position, Rotation, Scale), (), ())
};

struct SpawnPropAsset : ClipAssetOf<SpawnPropBehaviour> {
    void Prepare(SpawnPropBehaviour& copy, const ClipContext& context) const override { copy.Parent = context.bound; }
    BOOST_DESCRIBE_CLASS(SpawnPropAsset, (ClipAssetOf), (), (), ())
};

/// Is bound to the parent of its clips' props.
struct SpawnPropTrack : Track {
    BOOST_DESCRIBE_CLASS(SpawnPropTrack, (Track), (), (), ())
};

} // namespace Korvane::Client
