#include "engine/audio/SoundEngine.h"
#include "engine/assets/Content.h"
#include "engine/audio/SoundDevice.h"
#include "engine/device/Folders.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine {

SoundEngine::SoundEngine() {
    AddBankPath((Folders::Packaged() / BankFolder / PlatformFolder).string());
    _ticks = World::Get().Ticked.Subscribe([this] { Advance(World::Get().realDeltaTime); });
}
SoundEngine::~SoundEngine() = default;

void SoundEngine::OpenDevice() { _device = SoundDevice::Open(); }

void SoundEngine::Monitor(const std::string& message, bool error) {
    constexpr std::size_t Kept = 200;
    _monitored.push_back((error ? "error: " : "") + message);
    if (_monitored.size() > Kept) _monitored.pop_front();
}

// ---- banks

void SoundEngine::AddBankPath(const std::string& folder) { _folders.push_back(folder); }

SoundResult SoundEngine::LoadBank(const std::string& fileName) {
    auto& content = Content::Get();
    for (const auto& folder : _folders) {
        const auto path = std::filesystem::relative(folder, content.folder) / fileName;
        if (!content.Has(path.string())) continue;
        std::shared_ptr<const SoundBank> bank;
        Guard("the sound engine", [&] { bank = content.Load<SoundBank>(path.string()); });
        if (!bank) return SoundResult::BadFile;
        _banks[fileName] = std::move(bank);
        return SoundResult::Success;
    }
    return SoundResult::FileNotFound;
}

SoundResult SoundEngine::UnloadBank(const std::string& fileName) {
    const auto* bank = _banks.Get(fileName);
    if (!bank) return SoundResult::NotLoaded;
    EndIf([&](const Play& play) { return play.bank == *bank; });
    _banks.erase(fileName);
    return SoundResult::Success;
}

SoundResult SoundEngine::ClearBanks() {
    EndIf([](const Play&) { return true; });
    _banks.clear();
    return SoundResult::Success;
}

// ---- events

std::uint32_t SoundEngine::IdOf(std::string_view event) {
    std::uint32_t id = 2166136261;
    for (const char letter : event) id = (id ^ std::uint8_t(std::tolower(letter))) * 16777619;
    return id;
}

void SoundEngine::Post(const std::string& event, SceneObject& object) {
    Monitor(event + " on \"" + object.name + "\"");
    for (const auto& [name, bank] : _banks) {
        const auto* authored = bank->events.Get(event);
        if (!authored) continue;
        for (const auto& other : authored->stops) Act(SoundAction::Stop, other, {}, 500);
        Play play{{event, object}, bank, authored};
        for (const auto& layer : authored->layers) {
            const bool heard = Heard(layer, play.object);
            if (!heard && !layer.sound->loops) continue;
            play.voices.push_back({&layer, heard ? 1.f : 0.f, {}});
            play.length = std::max(play.length, layer.sound->loops ? Endless : layer.sound->length());
        }
        if (!play.voices.empty()) _playing.push_back(std::move(play));
        return;
    }
}

void SoundEngine::Act(SoundAction action, const std::string& event, const Ref<SceneObject>& object, int milliseconds,
                      Ease curve) {
    for (auto& play : _playing) {
        if (play.event != event || (object && play.object != object)) continue;
        play.action = action;
        play.curve = curve;
        play.faded = 0;
        play.fadeSeconds = milliseconds / 1000.0;
        play.from = play.level;
        if (action == SoundAction::Resume) play.paused = false;
        Fade(play, 0);
    }
    EndIf([](const Play& play) { return play.over; });
}

std::vector<SoundEngine::Playing> SoundEngine::PlayingNow() const { return {_playing.begin(), _playing.end()}; }

void SoundEngine::Advance(float seconds) {
    constexpr float LayerFade = 0.5f; // seconds
    const float change = seconds / LayerFade;
    std::erase_if(_emitters, [](const Emitter& emitter) { return !emitter.object; });
    for (auto& play : _playing) {
        Fade(play, seconds);
        if (!play.paused) play.time += seconds;
        play.over |= play.loops() ? !play.object : play.time >= play.length;
        for (auto& voice : play.voices)
            if (voice.layer->sound->loops)
                voice.loud = std::clamp(voice.loud + (Heard(*voice.layer, play.object) ? change : -change), 0.f, 1.f);
        if (_device && !play.over) Follow(play);
    }
    EndIf([](const Play& play) { return play.over; });
}

void SoundEngine::Fade(Play& play, double seconds) {
    play.faded += seconds;
    const float share = play.faded < play.fadeSeconds ? float(play.faded / play.fadeSeconds) : 1;
    const float to = play.action == SoundAction::Resume ? 1 : 0;
    play.level = play.from + (to - play.from) * Easing(play.curve).At(share);
    if (share < 1) return;
    play.over |= play.action == SoundAction::Stop;
    play.paused = play.action == SoundAction::Pause;
}

/// Lets the loudspeaker follow. All layers begin together, as soon as they are made; a sound that would come too late
/// is left out.
void SoundEngine::Follow(Play& play) {
    constexpr double Late = 0.3;
    if (!play.begun && !play.paused && (play.loops() || play.time < Late)) {
        play.begun = true;
        for (const auto& voice : play.voices) play.begun &= _device->Make(voice.layer->sound);
        for (auto& voice : play.voices)
            if (play.begun) voice.channel = _device->Play(voice.layer->sound);
    }
    const auto [near, side] = Place(play);
    const float volume = near * play.level * Parameter("MasterVol") * Parameter(play.authored->volume);
    for (const auto& voice : play.voices)
        if (voice.channel)
            _device->Change(*voice.channel, volume * voice.loud * Parameter(voice.layer->volume), side, play.paused);
}

/// How loud it is from there, and on which side.
std::pair<float, float> SoundEngine::Place(const Play& play) const {
    const float reach = play.authored->reach;
    if (reach <= 0 || !play.object) return {1, 0};
    const vec3 way = glm::conjugate(_turned) * (play.object->WorldPosition() - _ears);
    const float distance = glm::length(way);
    return {std::max(0.f, 1 - distance / reach), distance > 0 ? way.x / distance * 0.7f : 0};
}

bool SoundEngine::Heard(const SoundLayer& layer, const Ref<SceneObject>& object) const {
    return std::ranges::all_of(layer.when, [&](const auto& each) {
        const auto& [group, wanted] = each;
        const auto among = [&](const std::string& value) { return std::ranges::find(wanted, value) != wanted.end(); };
        return among(State(group)) || (object && among(Switch(group, *object)));
    });
}

template <class F> void SoundEngine::EndIf(F over) {
    for (const auto& play : _playing)
        for (const auto& voice : play.voices)
            if (voice.channel && over(play))
                _device->Leave(*voice.channel, play.level == 0 || voice.layer->sound->loops);
    std::erase_if(_playing, over);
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
    if (!Knows(object)) _emitters.push_back({object, {}});
}

void SoundEngine::Unregister(SceneObject& object) {
    std::erase_if(_emitters, [&](const Emitter& each) { return each.object.get() == &object; });
    EndIf([&](const Play& play) { return play.object.get() == &object && play.loops(); });
}

void SoundEngine::UnregisterAll() {
    _emitters.clear();
    EndIf([](const Play& play) { return play.loops(); });
}

void SoundEngine::SetListener(vec3 position, quat rotation) {
    _ears = position;
    _turned = rotation;
}

} // namespace Engine
