#include "client/foundation/audio/AudioManager.h"
#include "engine/assets/Resources.h"
#include "engine/audio/SoundEngine.h"

namespace Korvane::Client {

AudioManager& AudioManager::Create() {
    const auto original = Resources::Load<AudioManager>("AudioManager");
    auto& manager = original ? Copy(*original) : SceneObject::Make("AudioManager").Add<AudioManager>();
    manager.object().MakePersistent();
    return manager;
}

void AudioManager::Created() {
    _listener = SceneObject::Make("AudioListener", object());
    SoundEngine::Get().Register(*_listener);
    _mainCamera = Camera::Main();
}

void AudioManager::Updated() {
    _listener->SetWorldPosition(_mainCamera ? _mainCamera->object().WorldPosition() + cameraPos : vec3(0));
    if (_mainCamera) _listener->SetWorldRotation(_mainCamera->object().WorldRotation());
    SoundEngine::Get().SetListener(_listener->WorldPosition(), _listener->WorldRotation());
}

void AudioManager::Destroyed() { SoundEngine::Get().UnregisterAll(); }

void AudioManager::RefreshAudioListener() {
    _mainCamera = Camera::Main();
    if (!_mainCamera) _mainCamera = World::Get().Find<Camera>();
}

void AudioManager::After(float delay, std::function<void()> action) {
    if (delay > 0)
        Start(RunAt(World::Get().realTime + delay, std::move(action)));
    else
        action();
}

Routine AudioManager::RunAt(double realTime, std::function<void()> action) {
    co_await Until{[realTime] { return World::Get().realTime >= realTime; }};
    action();
}

} // namespace Korvane::Client
