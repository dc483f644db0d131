#pragma once
#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include <vector>

namespace Korvane::Client {
using namespace Engine;
class LabyrinthService;

/// The range of a map camera's local z. The camera starts at 0 and moves closer as z grows.
struct IslandCameraSetting {
    std::string id;
    float minZoom = 0, maxZoom = 0;
};
BOOST_DESCRIBE_STRUCT(IslandCameraSetting, (), (id, minZoom, maxZoom))

struct FogCameraSetting {
    Color color;
    float start = 0, end = 0; // distances from the camera
};
BOOST_DESCRIBE_STRUCT(FogCameraSetting, (), (color, start, end))

struct CameraSettings : Asset {
    float zoomLevelOnExhibitionMode = 0; // the home camera's place between the map camera (0) and the island (1)
    vec3 ExhibitionModeOffset{0};
    FogCameraSetting ExhibitionModeFog, WorldModeFog, IslandModeFog;
    float MinimumDistanceToLoadIslandScenes = 0; // the margin around the visible ground
    float timeToWaitForGoToNextNodeWhenBackFromCombat = 0;
    float LabyrinthZoomSensitivity = 1; // camera travel for each unit of ground that a pinch opens
    IslandCameraSetting mainCameraSetting, defaultIslandCameraSetting;
    std::vector<IslandCameraSetting> islandsCameraSettings;

    /// The empty id stands for the whole map.
    const IslandCameraSetting& GetCameraSettings(const std::string& islandId) const;
    const IslandCameraSetting& GetCurrentIslandCameraSettings(const LabyrinthService& labyrinth) const;

    BOOST_DESCRIBE_CLASS(CameraSettings, (Asset),
                         (zoomLevelOnExhibitionMode, ExhibitionModeOffset, ExhibitionModeFog, WorldModeFog,
                          IslandModeFog, MinimumDistanceToLoadIslandScenes, timeToWaitForGoToNextNodeWhenBackFromCombat,
                          LabyrinthZoomSensitivity, mainCameraSetting, defaultIslandCameraSetting,
                          islandsCameraSettings),
                         (), ())
};

} // namespace Korvane::Client
