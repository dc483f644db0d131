/*
 * Puts the sound engine behind the IAudioWrapper interface. Instance hands out the wrapper held by
 * the world, whose constructor applies the stored volumes and loads the default bank before any
 * caller can post an event.
 */
#include "client/presentation/audio/IAudioWrapper.h"
#include "client/foundation/log/ILog.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Preferences.h"

namespace Korvane::Client {
using Engine::Preferences;
using Engine::SoundEngine;

/// Its sounds come from no place in particular.
struct SoundEngineAudioWrapper : IAudioWrapper {
    // A plain reference, so the object must not be destroyed before the wrapper.
    Engine::SceneObject& source = Engine::SceneObject::Make("AudioManager");
    SoundEngineAudioWrapper() {
        source.Keep();
        // A volume that was never stored counts as 1.
        for (const auto* key : {"MasterVol", "MusicVol", "SfxVol"})
            SoundEngine::Get().SetParameter(key, Preferences::Number(key, 1));
        // During construction this reaches the override of this struct, not one of a class derived
        // from it.
        LoadBank("DefaultSoundBank");
    }
    void PostEvent(const std::string& eventName) override { SoundEngine::Get().Post(eventName, source); }
    // Takes the name without ".bnk". A failure is logged, not thrown, so the caller carries on
    // without the bank.
    void LoadBank(const std::string& bankName) override {
        if (SoundEngine::Get().LoadBank(bankName + ".bnk") != Engine::SoundResult::Success)
            Log::Instance().Error("[AudioWrapper] The sounds of " + bankName + " cannot be loaded.");
    }
    void SetVolume(const std::string& key, float volume) override {
        Preferences::Set(key, volume);
        SoundEngine::Get().SetParameter(key, volume);
    }
};

IAudioWrapper& AudioWrapper::Instance() { return Engine::World::Get().Part<SoundEngineAudioWrapper>(); }

} // namespace Korvane::Client
