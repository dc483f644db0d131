#pragma once
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// Stands on the object that plays all non-positional sounds. It hosts the audio's delays and keeps the listener at the
/// camera.
class AudioManager : public Component {
public:
    /// Copies the template "AudioManager", or without one makes a plain object. It survives scene loads.
    static AudioManager& Create();

    /// Runs the action after that many seconds of real time; without a positive delay, inside this call.
    void After(float delay, std::function<void()> action);
    void RefreshAudioListener();
    const Ref<SceneObject>& listener() const { return _listener; }

    BOOST_DESCRIBE_CLASS(AudioManager, (Component), (), (), (cameraPos))

private:
    void Created() override;
    void Updated() override;
    void Destroyed() override;
    Routine RunAt(double realTime, std::function<void()> action);

    vec3 cameraPos{0}; // the listener's offset from the camera
    Ref<Camera> _mainCamera;
    Ref<SceneObject> _listener;
};

} // namespace Korvane::Client
