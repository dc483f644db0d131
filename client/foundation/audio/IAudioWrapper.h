#pragma once
#include "client/foundation/audio/AudioTypes.h"
#include "engine/scene/SceneObject.h"
#include <any>
#include <string>

namespace Korvane::Client {

/// All sound of the game goes through here, by the names of its events. An event without a sound is silent. An absent
/// `go` means the audio manager's own object, whose sounds are not positional. Delays and durations are seconds of real
/// time; fades are milliseconds.
class IAudioWrapper {
public:
    using Object = Engine::Ref<Engine::SceneObject>;
    using AudioCallback = std::function<void(AudioCallBackTypes type, const std::string& cookie)>;

    virtual ~IAudioWrapper() = default;

    // ---- events
    virtual void PostEvent(const std::string& eventName, const Object& go = {}, float delay = 0) = 0;
    void PostEvent(const std::string& eventName, float delay) { PostEvent(eventName, Object(), delay); }
    /// Calls back for each of the flags in `cb` that the sound engine raises: `Duration` and `EndOfEvent`.
    virtual void PostEvent(const std::string& eventName, const Object& go, AudioCallBackTypes cb,
                           AudioCallback callback) = 0;
    void PostEvent(const std::string& eventName, AudioCallBackTypes cb, AudioCallback callback) {
        PostEvent(eventName, Object(), cb, std::move(callback));
    }
    /// Stops, pauses or resumes an event that is playing.
    virtual void PostEvent(const std::string& eventName, const Object& go, EventAction eventAction) = 0;
    void PostEvent(const std::string& eventName, EventAction action) { PostEvent(eventName, Object(), action); }
    /// Runs the handler registered for the event name; without a delay, inside this call:
    /// `PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true})`.
    template <class T> void PostEventArgs(const std::string& eventName, T args, float delay = 0) {
        if constexpr (requires { args.Event.MappedEventName; }) args.Event.MappedEventName = eventName;
        Dispatch(eventName, std::move(args), delay);
    }

    void StopEvent(const std::string& eventName, const Object& go) { PostEvent(eventName, go, EventAction::Stop); }
    /// Fades the event out on the audio manager's own object, whatever `go` is.
    virtual void StopEvent(const std::string& eventName, const Object& go, int fadeOutTime) = 0;
    /// Stops it after a delay, without a fade.
    virtual void StopEvent(const std::string& eventName, const std::string& optionalParam, const Object& go,
                           float delay) = 0;
    virtual void PauseEvent(const std::string& eventName, int fadeOutTime) = 0;
    /// Throws a NotImplementedException.
    virtual void PauseEvent(const std::string& eventName, int fadeOutTime, float delay) = 0;
    virtual void ResumeEvent(const std::string& eventName, int fadeInTime) = 0;

    // ---- ambience
    /// Replaces the current ambience, unless it is the same.
    virtual void PlayAmbience(const std::string& ambienceEventName) = 0;
    /// If there is a current ambience, stops it and ends all one-shot loops.
    virtual void StopAmbience() = 0;
    /// A routine for the caller to start: it posts the event again and again, after random pauses in game time. Before
    /// each post a named parameter gets a random value. Starting one with `shouldPlay` false ends all such loops.
    virtual Engine::Routine PlayAmbienceOneShot(std::string eventName, float minTime, float maxTime, bool shouldPlay,
                                                std::string parameterName = "", float minParameterValue = 0,
                                                float maxParameterValue = 0) = 0;

    // ---- music
    /// Replaces the current music. If it is the same track, it continues, or resumes if paused.
    virtual void PlayMusic(const std::string& musicEventName) = 0;
    /// Throws a NotImplementedException; give a fade.
    virtual void StopMusic() = 0;
    virtual void StopMusic(float fadeOutTime) = 0;
    virtual void PauseMusic() = 0;
    virtual void ResumeMusic() = 0;

    // ---- states, switches and parameters
    /// After a positive duration the group becomes "None", whatever it holds by then.
    virtual void SetState(const std::string& stateGroup, const std::string& stateName, float duration = 0) = 0;
    /// Only logs a warning.
    virtual void SetState(const std::string& stateGroup, float duration) = 0;
    void RemoveState(const std::string& stateNameGroup) { SetState(stateNameGroup, "None"); }
    virtual void SetSwitch(const std::string& group, const std::string& state, const Object& go = {}) = 0;
    virtual void SetParameter(const std::string& gameParameter, float value) = 0;
    /// Only logs a warning: parameters are global.
    virtual void SetParameter(const std::string& eventName, const std::string& parameterName, float value,
                              const Object& go = {}) = 0;

    // ---- banks
    /// Makes the bank's events playable. A missing or invalid bank is logged.
    virtual void LoadBank(const std::string& bankName) = 0;
    /// Raised by `LoadBank`, also when it fails.
    Common::Event<IAudioWrapper&, const OnBankLoadedEventArgs&> OnBankLoaded;
    /// Takes the file's name, with ".bnk".
    virtual void UnLoadBank(const std::string& bankName) = 0;
    virtual void ClearBanks() = 0;

    // ---- the listener
    /// Makes it follow the main camera, or without one the first of all cameras.
    virtual void RefreshAudioListener() = 0;
    virtual Object GetActiveListener() const = 0;

protected:
    virtual void Dispatch(const std::string& eventName, std::any args, float delay) = 0;
};

struct AudioWrapper {
    /// The first call creates the audio manager's object.
    static IAudioWrapper& Instance();
};

} // namespace Korvane::Client
