#pragma once
#include "engine/scene/SceneObject.h"
#include <any>
#include <string>

namespace Korvane::Client {

/// All sound of the game goes through here, by the names of its events. An event without a sound is silent.
class IAudioWrapper {
public:
    virtual ~IAudioWrapper() = default;

    /// Plays at the object's position, or non-positionally without an object.
    virtual void PostEvent(const std::string& eventName, const Engine::Ref<Engine::SceneObject>& go = {}) = 0;
    /// Runs the handler registered for the event name, synchronously: `PostEventArgs("OnCombatAudioEvent",
    /// CombatStateAudioEventArgs{.OnExit = true})`.
    virtual void PostEventArgs(const std::string& eventName, const std::any& args) = 0;

    /// Replaces the current music. If it is the same track, it continues, or resumes if paused.
    virtual void PlayMusic(const std::string& musicEventName) = 0;
    virtual void StopMusic(int fadeOutMilliseconds = 0) = 0;
    virtual void PauseMusic() = 0;
    virtual void ResumeMusic() = 0;
    /// Replaces the current ambience, unless it is the same.
    virtual void PlayAmbience(const std::string& ambienceEventName) = 0;
    virtual void StopAmbience() = 0;

    virtual void SetState(const std::string& stateGroup, const std::string& stateName) = 0;
    /// Applies to that object's sounds, or to the non-positional ones without an object.
    virtual void SetSwitch(const std::string& group, const std::string& state,
                           const Engine::Ref<Engine::SceneObject>& go = {}) = 0;
    virtual void SetParameter(const std::string& gameParameter, float value) = 0;

    /// Makes the bank's events playable. A missing or invalid bank is logged.
    virtual void LoadBank(const std::string& bankName) = 0;
};

struct AudioWrapper {
    static IAudioWrapper& Instance();
};

} // namespace Korvane::Client
