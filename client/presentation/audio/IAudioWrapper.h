#pragma once
#include "client/presentation/audio/AudioEventArgs.h"
#include "engine/scene/SceneObject.h"
#include <any>

namespace Korvane::Client {

/// All sound of the game goes through here, by the names of its events. An event without a sound is silent.
class IAudioWrapper {
public:
    virtual ~IAudioWrapper() = default;

    /// From the object's place, or from everywhere.
    virtual void PostEvent(const std::string& eventName, const Engine::Ref<Engine::SceneObject>& go = {}) = 0;
    /// Tells what happens in the game; what is heard then, the handler of that name decides before this returns:
    /// `PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true})`.
    virtual void PostEventArgs(const std::string& eventName, const std::any& args) = 0;

    /// One piece at a time. The one that plays goes on, also when it was paused.
    virtual void PlayMusic(const std::string& musicEventName) = 0;
    virtual void StopMusic(int fadeOutMilliseconds = 0) = 0;
    virtual void PauseMusic() = 0;
    virtual void ResumeMusic() = 0;
    /// One at a time; the one that plays goes on.
    virtual void PlayAmbience(const std::string& ambienceEventName) = 0;
    virtual void StopAmbience() = 0;

    virtual void SetState(const std::string& stateGroup, const std::string& stateName) = 0;
    /// Holds for the sounds of that object, or for those from everywhere.
    virtual void SetSwitch(const std::string& group, const std::string& state,
                           const Engine::Ref<Engine::SceneObject>& go = {}) = 0;
    virtual void SetParameter(const std::string& gameParameter, float value) = 0;

    /// Its events can be heard from now on. One that is missing or broken is logged.
    virtual void LoadBank(const std::string& bankName) = 0;
};

struct AudioWrapper {
    static IAudioWrapper& Instance();
};

} // namespace Korvane::Client
