#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/audio/AudioEventHandlers.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Preferences.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// The audio listener follows the main camera.
class SoundEngineAudioWrapper : public IAudioWrapper {
public:
    SoundEngineAudioWrapper() {
        _globalEmitter.MakePersistent();
        for (const auto* key : {"MasterVol", "MusicVol", "SfxVol"}) SetParameter(key, Preferences::Number(key, 1));
        LoadBank("DefaultSoundBank");
        _ticks = World::Get().Ticked.Subscribe([this] {
            if (!_camera || !_camera->running()) _camera = Camera::Main();
            if (_camera) _engine.SetListener(_camera->object().WorldPosition(), _camera->object().WorldRotation());
        });
    }

    void PostEvent(const std::string& eventName, const Ref<SceneObject>& go) override {
        _engine.Post(eventName, go ? *go : _globalEmitter);
    }
    void PostEventArgs(const std::string& eventName, const std::any& args) override {
        const auto& handlers = World::Get().Singleton<AudioEventHandlers>().ByEventName;
        const auto handler = handlers.find(eventName);
        if (handler == handlers.end())
            return Log::Instance().Warning("[AudioWrapper] There is no handler for the event " + eventName + ".");
        CatchAndLog("the audio event " + eventName, [&] { handler->second(args); });
    }

    void PlayMusic(const std::string& musicEventName) override {
        if (musicEventName == _music) return ResumeMusic();
        StopMusic(0);
        _music = musicEventName;
        PostEvent(_music, {});
    }
    void StopMusic(int fadeOutMilliseconds) override {
        _engine.ApplyAction(SoundAction::Stop, std::exchange(_music, {}), _globalEmitter, fadeOutMilliseconds,
                            Ease::InOutSine);
    }
    void PauseMusic() override { _engine.ApplyAction(SoundAction::Pause, _music, _globalEmitter); }
    void ResumeMusic() override { _engine.ApplyAction(SoundAction::Resume, _music, _globalEmitter); }

    void PlayAmbience(const std::string& ambienceEventName) override {
        if (ambienceEventName == _ambience) return;
        StopAmbience();
        _ambience = ambienceEventName;
        PostEvent(_ambience, {});
    }
    void StopAmbience() override { _engine.ApplyAction(SoundAction::Stop, std::exchange(_ambience, {})); }

    void SetState(const std::string& stateGroup, const std::string& stateName) override {
        _engine.SetState(stateGroup, stateName);
    }
    void SetSwitch(const std::string& group, const std::string& state, const Ref<SceneObject>& go) override {
        _engine.SetSwitch(group, state, go ? *go : _globalEmitter);
    }
    void SetParameter(const std::string& gameParameter, float value) override {
        _engine.SetParameter(gameParameter, value);
    }

    void LoadBank(const std::string& bankName) override {
        if (_engine.LoadBank(bankName + ".bnk") != SoundResult::Success)
            Log::Instance().Error("[AudioWrapper] The sounds of " + bankName + " cannot be loaded.");
    }

private:
    SoundEngine& _engine = SoundEngine::Get();
    SceneObject& _globalEmitter = SceneObject::Make("AudioManager");
    std::string _music, _ambience; // the playing events
    Ref<Camera> _camera;           // the main one
    Subscription _ticks;
};

IAudioWrapper& AudioWrapper::Instance() { return World::Get().Singleton<SoundEngineAudioWrapper>(); }

} // namespace Korvane::Client
