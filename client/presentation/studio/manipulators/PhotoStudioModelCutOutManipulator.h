#pragma once
#include "client/presentation/studio/PhotoStudioModelAnchor.h"

namespace Korvane::Client {

/// Lets a doll turn like a paper cut-out. One that comes to rest at an angle eases to its nearer flat side, so that it
/// is never left standing as a sliver.
class PhotoStudioModelCutOutManipulator : public PhotoStudioModelManipulatorBase {
public:
    void OnModelAttached(Component& model) override;
    BOOST_DESCRIBE_CLASS(PhotoStudioModelCutOutManipulator, (PhotoStudioModelManipulatorBase), (), (), ())

private:
    void LateUpdated() override;

    Ref<SceneObject> _model;
    float _lastYaw = 0, _velocity = 0;
    double _restingSince = 0;
};

} // namespace Korvane::Client
