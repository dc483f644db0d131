#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;
struct CameraSettings;
struct FogCameraSetting;
class LabyrinthService;

/// Gives the active scene the fog of the map's mode, and fades it when the mode changes.
class LabyrinthFogView : public Component {
public:
    static constexpr double LerpTime = 1;

    void Construct(LabyrinthService& labyrinthService, const CameraSettings& cameraSettings) {
        _labyrinthService = &labyrinthService, _cameraSettings = &cameraSettings;
    }
    BOOST_DESCRIBE_CLASS(LabyrinthFogView, (Component), (), (), ())

protected:
    void Created() override;
    virtual void OnIslandChange(const std::string&) { VerifyFog(); }
    virtual void OnExhibitionModeChange() { VerifyFog(); }

    LabyrinthService* _labyrinthService = nullptr;
    const CameraSettings* _cameraSettings = nullptr;

private:
    const FogCameraSetting& FogOfMode() const;
    void VerifyFog();
    Routine FadeFog(FogCameraSetting to);

    RoutineHandle _fade;
};

} // namespace Korvane::Client
