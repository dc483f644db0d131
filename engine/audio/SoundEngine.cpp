#include "engine/audio/SoundEngine.h"
#include "engine/assets/Content.h"
#include "engine/audio/SoundDevice.h"
#include "engine/device/Folders.h"
#include "engine/math/VisualRandom.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine {

SoundEngine::SoundEngine() {
    AddBankPath((Folders::Packaged() / BankFolder / PlatformFolder).string());
    _ticks = World::Get().Ticked.Subscribe([this] {
        Advance(World::Get().realDeltaTime);
        RecoverDevice();
    });
}
SoundEngine::~SoundEngine() = default;

void SoundEngine::SetDevice(std::unique_ptr<SoundDevice> device) {
    _device = std::move(device);
    for (const auto& [name, bank] : _banks) PrepareOneShots(*bank);
}

void SoundEngine::RecoverDevice() {
    constexpr double SecondsBetweenTries = 2;
    const double now = World::Get().realTime;
    if (!_device || now < _nextRecovery) return;
    _nextRecovery = now + SecondsBetweenTries;
    _device->Recover();
}

void SoundEngine::AddLogEntry(const std::string& message, bool error) {
    constexpr std::size_t MaxEntries = 200;
    _logEntries.push_back((error ? "error: " : "") + message);
    if (_logEntries.size() > MaxEntries) _logEntries.pop_front();
}

// ---- banks

void SoundEngine::AddBankPath(const std::string& folder) {
    if (std::ranges::find(_folders, folder) == _folders.end()) _folders.push_back(folder);
}

SoundResult SoundEngine::LoadBank(const std::string& fileName) {
    auto& content = Content::Get();
    for (const auto& folder : _folders) {
        const auto path = std::filesystem::relative(folder, content.folder) / fileName;
        if (!content.Has(path.string())) continue;
        std::shared_ptr<const SoundBank> bank;
        CatchAndLog("the sound engine", [&] { bank = content.Load<SoundBank>(path.string()); });
        if (!bank) return SoundResult::BadFile;
        PrepareOneShots(*bank);
        _banks[fileName] = std::move(bank);
        return SoundResult::Success;
    }
    return SoundResult::FileNotFound;
}

void SoundEngine::PrepareOneShots(const SoundBank& bank) {
    if (!_device) return;
    for (const auto& [name, event] : bank.events)
        for (const auto& layer : event.layers)
            if (!layer.sound->loops) _device->samples.Prepare(layer.sound);
}

SoundResult SoundEngine::UnloadBank(const std::string& fileName) {
    const auto* bank = _banks.Get(fileName);
    if (!bank) return SoundResult::NotLoaded;
    EndIf([&](const Instance& instance) { return instance.bank == *bank; });
    _banks.erase(fileName);
    return SoundResult::Success;
}

SoundResult SoundEngine::ClearBanks() {
    EndIf([](const Instance&) { return true; });
    _banks.clear();
    return SoundResult::Success;
}

// ---- events

std::uint32_t SoundEngine::IdOf(std::string_view event) {
    std::uint32_t id = 2166136261;
    for (const char character : event) id = (id ^ std::uint8_t(std::tolower(character))) * 16777619;
    return id;
}

void SoundEngine::Post(const std::string& event, SceneObject& object, std::uint32_t callbackFlags,
                       SoundCallback callback) {
    const auto postedAt = World::Get().frame;
    const auto isSame = [&](const Instance& each) {
        return each.event == event && each.object.get() == &object && each.postedAt == postedAt;
    };
    if (std::ranges::any_of(_playing, isSame)) // both together would only be louder
        return AddLogEntry(event + " again in the same frame");
    AddLogEntry(event + " on \"" + object.name + "\"");
    for (const auto& [name, bank] : _banks) {
        const auto* authored = bank->events.Get(event);
        if (!authored) continue;
        for (const auto& other : authored->stops) ApplyAction(SoundAction::Stop, other, {}, 500);
        Instance instance{{event, object}, bank, authored, {}, callbackFlags, std::move(callback), postedAt};
        const auto chosen = std::size_t(VisualRandom::Between(0, int(authored->layers.size())));
        for (const auto& layer : authored->layers) {
            if (authored->varies && &layer != &authored->layers[chosen]) continue;
            const bool audible = IsAudible(layer, instance.object);
            if (!audible && !layer.sound->loops) continue;
            instance.voices.push_back({&layer, audible ? 1.f : 0.f});
            instance.length = std::max(instance.length, layer.sound->loops ? Endless : layer.sound->length());
        }
        if (const auto* stoppedAt = _stoppedAt.Get(event)) {
            constexpr double FadeIn = 1.5; // seconds, because it begins within a phrase
            instance.time = *stoppedAt;
            instance.fadeSeconds = FadeIn;
            instance.from = instance.level = 0;
        }
        if (instance.voices.empty()) return;
        if (_device) UpdateDevice(instance);
        Raise(_playing.emplace_back(std::move(instance)), SoundCallbackType::Duration);
        return;
    }
}

void SoundEngine::ApplyAction(SoundAction action, const std::string& event, const Ref<SceneObject>& object,
                              int milliseconds, Ease curve) {
    for (auto& instance : _playing) {
        if (instance.event != event || (object && instance.object != object)) continue;
        instance.action = action;
        instance.curve = curve;
        instance.fadeElapsed = 0;
        instance.fadeSeconds = milliseconds / 1000.0;
        instance.from = instance.level;
        if (action == SoundAction::Resume) instance.paused = false;
        Fade(instance, 0);
    }
    EndIf([](const Instance& instance) { return instance.finished; });
}

std::vector<SoundEngine::Playing> SoundEngine::PlayingNow() const { return {_playing.begin(), _playing.end()}; }

void SoundEngine::Advance(float seconds) {
    constexpr float LayerFade = 0.5f; // seconds
    const float change = seconds / LayerFade;
    std::erase_if(_emitters, [](const Emitter& emitter) { return !emitter.object; });
    for (auto& instance : _playing) {
        Fade(instance, seconds);
        if (!instance.paused && (instance.started || !instance.loops())) instance.time += seconds;
        instance.finished |= instance.loops() ? !instance.object : instance.time >= instance.length;
        for (auto& voice : instance.voices)
            if (voice.layer->sound->loops)
                voice.gain =
                    std::clamp(voice.gain + (IsAudible(*voice.layer, instance.object) ? change : -change), 0.f, 1.f);
        if (_device && !instance.finished) UpdateDevice(instance);
    }
    EndIf([](const Instance& instance) { return instance.finished; });
    for (const auto& callback : std::exchange(_dueCallbacks, {})) CatchAndLog("a sound callback", callback);
}

/// Queues the call, for a callback may post and stop events.
void SoundEngine::Raise(const Instance& instance, SoundCallbackType type) {
    if (instance.callback && instance.callbackFlags & std::uint32_t(type))
        _dueCallbacks.push_back([callback = instance.callback, type] { callback(type); });
}

void SoundEngine::Fade(Instance& instance, double seconds) {
    instance.fadeElapsed += seconds;
    const float progress =
        instance.fadeElapsed < instance.fadeSeconds ? float(instance.fadeElapsed / instance.fadeSeconds) : 1;
    const float to = instance.action == SoundAction::Resume ? 1 : 0;
    instance.level = instance.from + (to - instance.from) * Easing(instance.curve).At(progress);
    if (progress < 1) return;
    instance.finished |= instance.action == SoundAction::Stop;
    instance.paused = instance.action == SoundAction::Pause;
}

bool SoundEngine::IsReady(Voice& voice) {
    if (!voice.samples) voice.samples = _device->samples.Find(voice.layer->sound);
    return voice.samples != nullptr;
}

/// All layers that are heard start together once they are synthesized. A one-shot sound that is not ready in time is
/// dropped.
bool SoundEngine::CanStart(Instance& instance) {
    constexpr double MaxDelay = 0.3;
    bool can = !instance.paused && (instance.loops() || instance.time < MaxDelay);
    for (auto& voice : instance.voices) can &= voice.gain == 0 || IsReady(voice);
    return can;
}

void SoundEngine::UpdateDevice(Instance& instance) {
    instance.started = instance.started || CanStart(instance);
    if (!instance.started) return;
    const auto [attenuation, pan] = Spatialize(instance);
    const float volume = attenuation * instance.level * Parameter("MasterVol") * Parameter(instance.authored->volume);
    const vec2 sides(std::min(1.f, 1 - pan), std::min(1.f, 1 + pan));
    int playing = 0;
    for (auto& voice : instance.voices) {
        const vec2 gain = volume * voice.gain * Parameter(voice.layer->volume) * sides;
        if (voice.id) {
            _device->mixer.Change(voice.id, gain, instance.paused);
        } else if (voice.gain > 0 && IsReady(voice)) {
            const auto& sound = *voice.layer->sound;
            const auto position = sound.loops ? std::size_t(instance.time * Mixer::Rate) : 0;
            voice.id = _device->mixer.Add({voice.samples, gain, sound.loops, instance.paused, position}, playing);
        }
        playing = std::max(playing, voice.id);
    }
}

/// Returns the distance attenuation and the pan.
std::pair<float, float> SoundEngine::Spatialize(const Instance& instance) const {
    const float maxDistance = instance.authored->maxDistance;
    if (maxDistance <= 0 || !instance.object) return {1, 0};
    const vec3 offset = glm::conjugate(_listenerRotation) * (instance.object->WorldPosition() - _listenerPosition);
    const float distance = glm::length(offset);
    return {std::max(0.f, 1 - distance / maxDistance), distance > 0 ? offset.x / distance * 0.7f : 0};
}

bool SoundEngine::IsAudible(const SoundLayer& layer, const Ref<SceneObject>& object) const {
    return std::ranges::all_of(layer.when, [&](const auto& each) {
        const auto& [group, wanted] = each;
        const auto& onObject = object ? Switch(group, *object) : State(group);
        return std::ranges::count(wanted, onObject.empty() ? State(group) : onObject) > 0;
    });
}

template <class F> void SoundEngine::EndIf(F predicate) {
    for (const auto& instance : _playing) {
        if (!predicate(instance)) continue;
        for (const auto& voice : instance.voices)
            if (voice.id && (instance.level == 0 || voice.layer->sound->loops)) _device->mixer.Remove(voice.id);
        if (instance.authored->resumes) _stoppedAt[instance.event] = instance.time;
        Raise(instance, SoundCallbackType::EndOfEvent);
    }
    std::erase_if(_playing, predicate);
}

// ---- values

const std::string& SoundEngine::State(const std::string& group) const {
    static const std::string none = "None";
    const auto* state = _states.Get(group);
    return state ? *state : none;
}

void SoundEngine::SetSwitch(const std::string& group, const std::string& value, SceneObject& object) {
    Register(object);
    const_cast<Emitter*>(Find(object))->switches[group] = value;
}

const std::string& SoundEngine::Switch(const std::string& group, const SceneObject& object) const {
    static const std::string none;
    const auto* emitter = Find(object);
    const auto* value = emitter ? emitter->switches.Get(group) : nullptr;
    return value ? *value : none;
}

float SoundEngine::Parameter(const std::string& name) const {
    const auto* value = _parameters.Get(name);
    return value ? *value : 1;
}

// ---- objects

auto SoundEngine::Find(const SceneObject& object) const -> const Emitter* {
    const auto found = std::ranges::find(_emitters, &object, [](const Emitter& each) { return each.object.get(); });
    return found == _emitters.end() ? nullptr : &*found;
}

void SoundEngine::Register(SceneObject& object) {
    if (!IsRegistered(object)) _emitters.push_back({object, {}});
}

void SoundEngine::Unregister(SceneObject& object) {
    std::erase_if(_emitters, [&](const Emitter& each) { return each.object.get() == &object; });
    EndIf([&](const Instance& instance) { return instance.object.get() == &object && instance.loops(); });
}

void SoundEngine::UnregisterAll() {
    _emitters.clear();
    EndIf([](const Instance& instance) { return instance.loops(); });
}

void SoundEngine::SetListener(vec3 position, quat rotation) {
    _listenerPosition = position;
    _listenerRotation = rotation;
}

} // namespace Engine
