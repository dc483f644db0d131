#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {

/// Takes the view to `Position` and `Rotation`, or up to the tagged object, at which it then looks, until
/// `ResetToMainCamera`.
class FtueVirtualCameraView : public FtueViewBehaviourBase {
public:
    FtueVirtualCameraView() : FtueViewBehaviourBase({FtueStepBehaviourType::MoveCameraTo}) {}
    /// Switches its camera off and destroys the view. The camera goes once the blend away from it is over.
    void Release();
    BOOST_DESCRIBE_CLASS(FtueVirtualCameraView, (FtueViewBehaviourBase), (), (), (_virtualCameraTemplate))

private:
    void OnExecute() override;
    void OnExit() override;
    VirtualCamera& CreateCameraAtTarget() const;

    Template<VirtualCamera> _virtualCameraTemplate;
    Ref<VirtualCamera> _virtualCamera;
};

} // namespace Korvane::Client
