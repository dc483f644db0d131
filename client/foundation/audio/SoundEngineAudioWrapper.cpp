/*
 * Carries out requests made by event name on the sound engine. Those tied to an object pass
 * through OnEmitter, which picks the emitter and hands the work to the audio manager's timer; with
 * no delay it runs inside the call. Music and ambience each remember one event name, which decides
 * whether a new request restarts, resumes or is ignored. States and parameters are global and go
 * straight to the engine, while custom events reach their registered handlers through Dispatch.
 */
#include "client/foundation/audio/AudioEventHandlers.h"
#include "client/foundation/audio/AudioManager.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/log/ILog.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Preferences.h"
#include "engine/math/VisualRandom.h"

namespace Korvane::Client {
using namespace Engine;

/// Drives the sound engine. Once the audio manager's object is destroyed it plays nothing.
class SoundEngineAudioWrapper final : public IAudioWrapper, public Service {
public:
    // The member initialisers at the end of the class run before this body, so the engine is
    // already bound when the stored volumes are passed to it.
    SoundEngineAudioWrapper() {
        for (const auto* key : {"MasterVol", "MusicVol", "SfxVol"}) SetParameter(key, Preferences::Number(key, 1));
    }
    using IAudioWrapper::PostEvent;

    void PostEvent(const std::string& eventName, const Object& go, float delay) override {
        OnEmitter(eventName, go, delay, [=, this](SceneObject& emitter) { _engine.Post(eventName, emitter); });
    }
    void PostEvent(const std::string& eventName, const Object& go, AudioCallBackTypes cb,
                   AudioCallback callback) override {
        // The cookie is fixed here, so every callback of one post carries the same text: "1" for
        // the first such post, "2" for the next. An empty callback is allowed and the event still
        // plays.
        const auto forward = [callback, cookie = std::to_string(++_lastCookie)](SoundCallbackType type) {
            if (callback) callback(AudioCallBackTypes(type), cookie);
        };
        // Capturing by reference works only because the delay is 0 and the lambda runs before this
        // method returns. With a delay it would have to copy, as the PostEvent above does.
        OnEmitter(eventName, go, 0,
                  [&](SceneObject& emitter) { _engine.Post(eventName, emitter, std::uint32_t(cb), forward); });
    }
    void PostEvent(const std::string& eventName, const Object& go, EventAction eventAction) override {
        const auto action = eventAction == EventAction::Stop    ? SoundAction::Stop
                            : eventAction == EventAction::Pause ? SoundAction::Pause
                                                                : SoundAction::Resume;
        Apply(action, eventName, go);
    }

    void StopEvent(const std::string& eventName, const Object&, int fadeOutTime) override {
        Apply(SoundAction::Stop, eventName, {}, fadeOutTime);
    }
    void StopEvent(const std::string& eventName, const std::string&, const Object& go, float delay) override {
        Apply(SoundAction::Stop, eventName, go, 0, delay);
    }
    void PauseEvent(const std::string& eventName, int fadeOutTime) override {
        Apply(SoundAction::Pause, eventName, {}, fadeOutTime);
    }
    void PauseEvent(const std::string&, int, float) override {
        throw NotImplementedException("An event cannot be paused after a delay.");
    }
    void ResumeEvent(const std::string& eventName, int fadeInTime) override {
        Apply(SoundAction::Resume, eventName, {}, fadeInTime);
    }

    void PlayAmbience(const std::string& ambienceEventName) override {
        // The remembered name alone is not enough, as the event may have ended or been stopped
        // elsewhere; then it is posted again.
        if (ambienceEventName == _ambience && IsPlaying(_ambience)) return;
        // This must come before the assignment: StopAmbience stops the event named in _ambience
        // and clears the field, so it would otherwise silence the new one.
        StopAmbience();
        _ambience = ambienceEventName;
        PostEvent(_ambience, Object(), 0);
    }
    void StopAmbience() override {
        if (_ambience.empty()) return;
        _shouldPlayOneShot = false;
        _engine.ApplyAction(SoundAction::Stop, std::exchange(_ambience, {}));
    }
    Routine PlayAmbienceOneShot(std::string eventName, float minTime, float maxTime, bool shouldPlay,
                                std::string parameterName, float minParameterValue, float maxParameterValue) override {
        // One flag serves all running loops and is read again after each pause. A loop told to
        // stop 3 seconds into a pause of 10 therefore waits out the other 7 and ends without
        // another post.
        for (_shouldPlayOneShot = shouldPlay; _shouldPlayOneShot;) {
            if (!parameterName.empty())
                SetParameter(parameterName, VisualRandom::Between(minParameterValue, maxParameterValue));
            PostEvent(eventName, Object(), 0);
            co_await Seconds{VisualRandom::Between(minTime, maxTime)};
        }
    }

    void PlayMusic(const std::string& musicEventName) override {
        if (musicEventName == _music && IsPlaying(_music)) return ResumeMusic();
        // Without current music the name is empty, and OnEmitter drops the request.
        StopMusic(0);
        _music = musicEventName;
        PostEvent(_music, Object(), 0);
    }
    void StopMusic() override { throw NotImplementedException("The music can only be stopped with a fade."); }
    // The name is cleared at once, so pausing or resuming during the fade does nothing. The fade
    // is cut to whole milliseconds: 250.9 becomes 250.
    void StopMusic(float fadeOutTime) override { StopEvent(std::exchange(_music, {}), {}, int(fadeOutTime)); }
    void PauseMusic() override { PauseEvent(_music, 0); }
    void ResumeMusic() override { ResumeEvent(_music, 0); }

    void SetState(const std::string& stateGroup, const std::string& stateName, float duration) override {
        _engine.SetState(stateGroup, stateName);
        if (_manager && duration > 0) _manager->After(duration, [=, this] { RemoveState(stateGroup); });
    }
    void SetState(const std::string&, float) override {
        Log::Instance().Warning("Please use SetState(stateGroup, stateName, duration).");
    }
    void SetSwitch(const std::string& group, const std::string& state, const Object& go) override {
        OnEmitter(group, go, 0, [&](SceneObject& emitter) { _engine.SetSwitch(group, state, emitter); });
    }
    void SetParameter(const std::string& gameParameter, float value) override {
        _engine.SetParameter(gameParameter, value);
    }
    void SetParameter(const std::string&, const std::string&, float, const Object&) override {
        Log::Instance().Warning("Please use SetParameter(gameParameter, value).");
    }

    void LoadBank(const std::string& bankName) override {
        if (!_manager) return;
        // The extension is added here but not in UnLoadBank: a bank loaded as "city" is unloaded
        // as "city.bnk".
        const auto result = _engine.LoadBank(bankName + ".bnk");
        OnBankLoaded(*this, {bankName, result});
        if (result == SoundResult::Success) return _engine.AddLogEntry("Bank [" + bankName + "] is loaded");
        const auto failure = "Failed to load [" + bankName + "]";
        _engine.AddLogEntry(failure, true);
        _engine.AddLogEntry("Did you specify the correct bank name?", true);
        Log::Instance().Error(failure);
    }
    void UnLoadBank(const std::string& bankName) override {
        if (_manager && _engine.UnloadBank(bankName) == SoundResult::Success)
            _engine.AddLogEntry("Bank [" + bankName + "] was succesfully unloaded.");
    }
    void ClearBanks() override {
        if (_engine.ClearBanks() == SoundResult::Success)
            _engine.AddLogEntry("All banks are now unloaded from memory...");
    }

    void RefreshAudioListener() override {
        if (_manager) _manager->RefreshAudioListener();
    }
    Object GetActiveListener() const override { return _manager ? _manager->listener() : nullptr; }

private:
    /// Another event may have stopped it.
    bool IsPlaying(const std::string& event) const {
        return std::ranges::count(_engine.PlayingNow(), event, &SoundEngine::Playing::event) > 0;
    }

    void Dispatch(const std::string& eventName, std::any args, float delay) override {
        if (!_manager) return;
        // The handler is looked up when the delay ends, so one registered in the meantime is
        // found.
        _manager->After(delay, [eventName, args = std::move(args)] {
            const auto& handlers = World::Get().Singleton<AudioEventHandlers>().ByEventName;
            const auto handler = handlers.find(eventName);
            if (handler == handlers.end())
                return Log::Instance().Warning("No mapped method found for custom audio event" + eventName);
            CatchAndLog("the audio event " + eventName, [&] { handler->second(args); });
        });
    }

    /// Acts on `go` or the manager's object after the delay, unless the name is empty or the object is gone by then.
    void OnEmitter(const std::string& name, const Object& go, float delay, std::function<void(SceneObject&)> act) {
        if (!_manager || name.empty()) return;
        // The emitter is chosen now but checked again later. A `go` that is absent or already
        // destroyed gives way to the manager's object, while one destroyed during the delay makes
        // the request lapse.
        _manager->After(delay, [emitter = go ? go : _manager->object(), act = std::move(act)] {
            if (emitter) act(*emitter);
        });
    }

    void Apply(SoundAction action, const std::string& eventName, const Object& go, int fade = 0, float delay = 0) {
        // Copies its arguments, as the action may run long after the caller's strings are gone.
        OnEmitter(eventName, go, delay, [=, this](SceneObject& emitter) {
            _engine.ApplyAction(action, eventName, emitter, fade, Ease::InOutSine);
        });
    }

    SoundEngine& _engine = SoundEngine::Get();
    // Never reassigned, so testing it elsewhere asks whether the manager's object still exists.
    const Ref<AudioManager> _manager = AudioManager::Create();
    std::string _music, _ambience; // the playing events
    bool _shouldPlayOneShot = false;
    unsigned _lastCookie = 0;
};

IAudioWrapper& AudioWrapper::Instance() { return World::Get().Singleton<SoundEngineAudioWrapper>(); }

} // namespace Korvane::Client
