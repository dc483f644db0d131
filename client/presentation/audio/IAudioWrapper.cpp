#include "client/presentation/audio/IAudioWrapper.h"
#include "engine/audio/SoundEngine.h"

namespace Korvane::Client {

/// Its sounds come from no place in particular.
struct SoundEngineAudioWrapper : IAudioWrapper {
    Engine::SceneObject& source = Engine::SceneObject::Make("AudioManager");
    SoundEngineAudioWrapper() { source.Keep(); }
    void PostEvent(const std::string& eventName) override { Engine::SoundEngine::Get().Post(eventName, source); }
};

IAudioWrapper& AudioWrapper::Instance() { return Engine::World::Get().Part<SoundEngineAudioWrapper>(); }

} // namespace Korvane::Client
