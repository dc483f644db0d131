#pragma once
#include "client/map/camera/LabyrinthFogView.h"
#include <map>

namespace Engine {
class Camera;
class VirtualCamera;
} // namespace Engine

namespace Korvane::Client {

/// Points the real camera on its object at the current island, or at the whole map. Each of them has a virtual camera
/// below a rig object, and the object's `CameraBrain` blends between them.
class LabyrinthCameraView : public LabyrinthFogView {
public:
    /// Turns the map scene's camera into the virtual camera that is live while no island is current.
    void SetDefaultCamera(Camera& camera);
    /// The same for an island's scene. Throws an ArgumentException if the island has one already.
    void SetIslandCamera(Camera& camera, const std::string& islandId);
    /// An island without a camera gets the default one.
    void EnterInIsland(const std::string& islandId, bool animate);
    /// Moves the real camera to the target without a blend.
    void CutTo(const VirtualCamera& target);

    /// Raises the service's `CameraMovementFinished` when a blend that begins after the delay has ended. A new call
    /// replaces the one that is still waiting.
    void ReportMovementFinished(double delay = 0);

    BOOST_DESCRIBE_CLASS(LabyrinthCameraView, (LabyrinthFogView), (), (), ())

protected:
    void Created() override;
    void OnIslandChange(const std::string& current) override;
    void OnExhibitionModeChange() override;

    Ref<Camera> _camera;
    Ref<VirtualCamera> MovableCamera; // the one that the player pans and zooms

private:
    Routine WaitForBlend(double delay);

    Ref<VirtualCamera> _defaultCamera;
    std::map<std::string, Ref<VirtualCamera>> _cameras;
    RoutineHandle _waitForBlend;
};

} // namespace Korvane::Client
