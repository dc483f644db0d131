#pragma once
#include "client/presentation/studio/PhotoStudioCamera.h"
#include "client/presentation/studio/PhotoStudioModelAnchor.h"

namespace Korvane::Client {

/// Aims the studio's camera at the joint that the attached character's data names.
class PhotoStudioModelCharacterViewPortraitSetup : public PhotoStudioModelManipulatorBase {
public:
    void Initialize() override;
    void OnModelAttached(Component& model) override;

    BOOST_DESCRIBE_CLASS(PhotoStudioModelCharacterViewPortraitSetup, (PhotoStudioModelManipulatorBase), (), (),
                         (_camera, _fallbackJointName))

private:
    /// Runs once the frame's poses are final, so that no picture is drawn with the camera not yet aimed.
    void Aim(const Ref<SceneObject>& focalPoint, float distance);

    Ref<PhotoStudioCamera> _camera;
    std::string _fallbackJointName = "Head"; // for a view without a `LookAtJoint`
    vec3 _cameraOriginPosition{0}, _cameraOriginAngles{0};
    Subscription _pendingAim;
};

} // namespace Korvane::Client
