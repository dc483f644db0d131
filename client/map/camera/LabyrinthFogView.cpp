/*
 * Keeps the active atmosphere's fog in step with the map's mode. Changes of the island or of
 * exhibition mode arrive through listeners, and by default each starts a fade toward the fog that
 * the settings hold for the new mode. The fade is a routine that writes the global atmosphere once
 * a frame.
 */
#include "client/map/camera/LabyrinthFogView.h"
#include "client/map/camera/CameraSettings.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "engine/scene/Atmosphere.h"

namespace Korvane::Client {

static void SetFog(const FogCameraSetting& fog) {
    auto& atmosphere = Atmosphere::Get();
    atmosphere.fogColor = fog.color;
    atmosphere.fogStart = fog.start;
    atmosphere.fogEnd = fog.end;
}

void LabyrinthFogView::Created() {
    Listen(_labyrinthService->CurrentIslandId.Changed, [this](auto&, auto& current) { OnIslandChange(current); });
    Listen(_labyrinthService->IsOnExhibitionMode.Changed, [this](bool, bool) { OnExhibitionModeChange(); });
    SetFog(FogOfMode());
}

const FogCameraSetting& LabyrinthFogView::FogOfMode() const {
    // Exhibition mode wins over the island, so it must be tested first.
    if (_labyrinthService->IsOnExhibitionMode) return _cameraSettings->ExhibitionModeFog;
    return _labyrinthService->IsOnIsland() ? _cameraSettings->IslandModeFog : _cameraSettings->WorldModeFog;
}

void LabyrinthFogView::VerifyFog() {
    // Two fades at once would overwrite each other. The new one starts from the fog that the
    // stopped one reached.
    _fade.Stop();
    _fade = Start(FadeFog(FogOfMode()));
}

Routine LabyrinthFogView::FadeFog(FogCameraSetting to) {
    const auto& world = World::Get();
    const auto& atmosphere = Atmosphere::Get();
    const FogCameraSetting from{atmosphere.fogColor, atmosphere.fogStart, atmosphere.fogEnd};
    for (const double start = world.time; world.time < start + LerpTime;) {
        co_await NextFrame();
        const float t = (world.time - start) / LerpTime;
        SetFog({Lerp(from.color, to.color, t), Lerp(from.start, to.start, t), Lerp(from.end, to.end, t)});
    }
}

} // namespace Korvane::Client
