#pragma once
#include "engine/animation/Ease.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/SoundBank.h"
#include "engine/frame/World.h"
#include <deque>

namespace Engine {

class SoundDevice;

enum class SoundResult { Success = 1, FileNotFound, BadFile, NotLoaded };
enum class SoundAction { Stop, Pause, Resume };
/// The callback flags that are raised; other flags are accepted and ignored.
enum class SoundCallbackType : std::uint32_t {
    EndOfEvent = 0x1, // it has played to its end or was stopped
    Duration = 0x8,   // it has begun, so its length is known
};
using SoundCallback = std::function<void(SoundCallbackType)>;

/// Plays the named events of the loaded banks, on real time. Unknown events are silent. Without a device nothing is
/// audible, but playing events and values are still tracked.
class SoundEngine {
public:
    static SoundEngine& Get() { return World::Get().Singleton<SoundEngine>(); }
    SoundEngine();
    ~SoundEngine();

    /// Without one the game is silent.
    void SetDevice(std::unique_ptr<SoundDevice> device);

    // ---- banks, each a file in one of the folders
    static constexpr const char* BankFolder = "banks"; // of the packaged data
    static constexpr const char* PlatformFolder = "common";
    void AddBankPath(const std::string& folder);
    SoundResult LoadBank(const std::string& fileName);
    SoundResult UnloadBank(const std::string& fileName);
    SoundResult ClearBanks();

    // ---- events
    static std::uint32_t IdOf(std::string_view event);
    /// The callback runs in a later frame, for each of the flags that is raised. A silent event raises none, nor does
    /// one that was posted on the object in this frame already.
    void Post(const std::string& event, SceneObject& object, std::uint32_t callbackFlags = 0,
              SoundCallback callback = {});
    /// Applies to the event's instances on that object, or to all of them if the object is absent.
    void ApplyAction(SoundAction action, const std::string& event, const Ref<SceneObject>& object = {},
                     int milliseconds = 0, Ease curve = Ease::Linear);
    struct Playing {
        std::string event;
        Ref<SceneObject> object;
        bool paused = false;
        bool operator==(const Playing&) const = default;
    };
    std::vector<Playing> PlayingNow() const;

    // ---- values
    void SetState(const std::string& group, const std::string& state) { _states[group] = state; }
    const std::string& State(const std::string& group) const; // "None" when it was never set
    void SetSwitch(const std::string& group, const std::string& value, SceneObject& object);
    const std::string& Switch(const std::string& group, const SceneObject& object) const; // empty when it was never set
    void SetParameter(const std::string& name, float value) { _parameters[name] = value; }
    float Parameter(const std::string& name) const; // 1 when it was never set

    // ---- objects
    void Register(SceneObject& object);
    /// Clears its switches and stops its loops.
    void Unregister(SceneObject& object);
    void UnregisterAll();
    bool IsRegistered(const SceneObject& object) const { return Find(object); }
    void SetListener(vec3 position, quat rotation);

    // ---- log, including the most recent events
    void AddLogEntry(const std::string& message, bool error = false);
    const std::deque<std::string>& logEntries() const { return _logEntries; }

private:
    struct Emitter {
        Ref<SceneObject> object;
        OrderedMap<std::string, std::string> switches;
    };
    static constexpr double Endless = 1e9;
    struct Voice {
        const SoundLayer* layer;
        float gain; // loops fade when their conditions change
        std::shared_ptr<const Samples> samples;
        int id = 0; // the mixer's, once it plays
    };
    struct Instance : Playing {
        std::shared_ptr<const SoundBank> bank;
        const SoundEvent* authored;
        std::vector<Voice> voices;
        std::uint32_t callbackFlags = 0;
        SoundCallback callback;
        std::uint64_t postedAt;      // frame
        double time = 0, length = 0; // the time of a loop counts from its start on the device
        bool started = false, finished = false;
        // The latest action; it takes effect when the fade ends.
        SoundAction action = SoundAction::Resume;
        Ease curve = Ease::Linear;
        double fadeElapsed = 0, fadeSeconds = 0;
        float from = 1, level = 1;
        bool loops() const { return length == Endless; }
    };
    void Advance(float seconds);
    void RecoverDevice();
    void Raise(const Instance& instance, SoundCallbackType type);
    static void Fade(Instance& instance, double seconds);
    void PrepareOneShots(const SoundBank& bank);
    bool IsReady(Voice& voice);
    bool CanStart(Instance& instance);
    void UpdateDevice(Instance& instance);
    std::pair<float, float> Spatialize(const Instance& instance) const;
    bool IsAudible(const SoundLayer& layer, const Ref<SceneObject>& object) const;
    template <class F> void EndIf(F predicate);
    const Emitter* Find(const SceneObject& object) const;

    std::vector<std::string> _folders;
    OrderedMap<std::string, std::shared_ptr<const SoundBank>> _banks;
    OrderedMap<std::string, double> _stoppedAt; // seconds into the loops that resume, by event
    std::vector<Instance> _playing;
    std::vector<std::function<void()>> _dueCallbacks;
    std::vector<Emitter> _emitters;
    OrderedMap<std::string, std::string> _states;
    OrderedMap<std::string, float> _parameters;
    std::deque<std::string> _logEntries;
    vec3 _listenerPosition{0};
    quat _listenerRotation{1, 0, 0, 0};
    std::unique_ptr<SoundDevice> _device;
    double _nextRecovery = 0; // in real time
    Subscription _ticks;
};

} // namespace Engine
