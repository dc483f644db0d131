/*
 * Moves the map's real camera between virtual ones: one for the whole map and one for each island
 * that has registered its own. Cameras handed in are turned into inactive virtual cameras;
 * entering an island activates the matching one, either with a cut or with a blend. Once the blend
 * time has passed, the labyrinth service is told that the movement has finished.
 */
#include "client/map/camera/LabyrinthCameraView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/presentation/cameras/CameraComponents.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {

/// The result is inactive.
static VirtualCamera& ToVirtualCamera(Camera& camera) {
    camera.SetEnabled(false);
    // Deactivated before the virtual camera is added, so that this one doesn't take effect until
    // EnterInIsland chooses it.
    camera.object().SetActive(false);
    return camera.object().Add<VirtualCamera>([&](VirtualCamera& added) { added.lens = camera.lens; });
}

void LabyrinthCameraView::Created() {
    _camera = object().Get<Camera>();
    if (!object().Get<UiCameraStacker>()) object().Add<UiCameraStacker>();
    LabyrinthFogView::Created();
}

void LabyrinthCameraView::SetDefaultCamera(Camera& camera) {
    _defaultCamera = ToVirtualCamera(camera);
    // The map's camera can arrive after the first attempt to enter, which then returned early.
    // This catches up without animation; on an island the camera is only stored.
    if (!_labyrinthService->IsOnIsland()) EnterInIsland("", false);
}

void LabyrinthCameraView::SetIslandCamera(Camera& camera, const std::string& islandId) {
    // Tested before the conversion, so a rejected camera is left unchanged.
    if (_cameras.contains(islandId)) throw ArgumentException(islandId + " has a camera already.", "islandId");
    _cameras[islandId] = ToVirtualCamera(camera);
    if (islandId == _labyrinthService->CurrentIslandId.Value()) EnterInIsland(islandId, false);
}

void LabyrinthCameraView::EnterInIsland(const std::string& islandId, bool animate) {
    const auto own = _cameras.find(islandId);
    // An island without a camera of its own uses the map's. If its camera is registered later,
    // SetIslandCamera cuts to it.
    MovableCamera = own == _cameras.end() ? _defaultCamera : own->second;
    if (!MovableCamera) return; // the map's scene is still loading
    ReportMovementFinished();
    // Switches off the islands' cameras first, so at most one of them is active afterwards. The
    // default camera is not in this list and is left as it is.
    for (const auto& [id, camera] : _cameras) camera->object().SetActive(false);
    // The real camera takes over pose and lens before the target is activated, so no distance is
    // left to blend across.
    if (!animate) CutTo(*MovableCamera);
    MovableCamera->object().SetActive(true);
}

void LabyrinthCameraView::CutTo(const VirtualCamera& target) {
    object().SetWorldPose(target.object().WorldPose());
    _camera->lens = target.lens;
}

void LabyrinthCameraView::ReportMovementFinished(double delay) {
    // A new movement cancels the wait of the one before, so several quick changes lead to one
    // report, timed from the last.
    _waitForBlend.Stop();
    _waitForBlend = Start(WaitForBlend(delay));
}

Routine LabyrinthCameraView::WaitForBlend(double delay) {
    // With a delay of 0.5 and a blend time of 2, the report comes after 2.5 seconds.
    co_await Seconds{delay + object().Get<CameraBrain>()->blendTime};
    _labyrinthService->CameraMovementFinished(true);
}

void LabyrinthCameraView::OnIslandChange(const std::string& current) {
    EnterInIsland(current, true);
    AudioWrapper::Instance().PostEventArgs(
        "SetAmbienceHeightAudioEvent",
        SetAmbienceHeightAudioEventArgs{.ZoomHeight = 1, .Setting = current, .OnIslandChange = true});
    LabyrinthFogView::OnIslandChange(current);
}

void LabyrinthCameraView::OnExhibitionModeChange() {
    // No other camera is activated here; only the wait starts anew before the fog is changed.
    ReportMovementFinished();
    LabyrinthFogView::OnExhibitionModeChange();
}

} // namespace Korvane::Client
