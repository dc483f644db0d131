/*
 * Picks the zoom range for an island id: the whole map's, the island's own or, for an id without
 * an entry, the default.
 */
#include "client/map/camera/CameraSettings.h"
#include "client/map/labyrinth/LabyrinthService.h"

namespace Korvane::Client {

// The reference points into this asset, so it must not be kept beyond the asset or a change of its
// list. If an id is listed twice, the first entry counts.
const IslandCameraSetting& CameraSettings::GetCameraSettings(const std::string& islandId) const {
    if (islandId.empty()) return mainCameraSetting;
    const auto own = std::ranges::find(islandsCameraSettings, islandId, &IslandCameraSetting::id);
    return own == islandsCameraSettings.end() ? defaultIslandCameraSetting : *own;
}

const IslandCameraSetting& CameraSettings::GetCurrentIslandCameraSettings(const LabyrinthService& labyrinth) const {
    return GetCameraSettings(labyrinth.CurrentIslandId);
}

} // namespace Korvane::Client
