#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/ClipPlayback.h"
#include "engine/frame/RunningComponents.h"

namespace Engine {

/// One state machine, and its share of each animated field.
struct Animator::Layer {
    struct Channel {
        std::size_t field;
        FloatCodec::Value value, from;      // now, and at the last state change
        std::vector<const Keyframes*> keys; // per state; null: uses the rest value
    };

    const AnimatorController* controller;
    std::vector<Channel> channels;
    std::size_t state = 0;
    double time = 0, blendElapsed = 0, blendDuration = 0;
    std::unique_ptr<ClipPlayback> clips; // of the state's animation

    const std::string& name() const { return controller->states.begin()[state].first; }
    const AnimatorState& current() const { return controller->states.begin()[state].second; }
    double length() const { return current().animation->length; }
};

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Enabled() { RunningComponents<Animator>::Add(*this); }
void Animator::Disabled() { RunningComponents<Animator>::Remove(*this); }
void Animator::Destroyed() {
    for (const auto& layer : _layers) layer.clips->End();
}

float Animator::GetFloat(const std::string& name) const {
    const auto* value = _parameters.Get(name);
    return value ? *value : 0;
}

float Animator::GetLayerWeight(std::size_t layer) const {
    const auto* weight = _layerWeights.Get(layer);
    return weight ? *weight : 1;
}

const std::string& Animator::state(std::size_t layer) const {
    static const std::string none;
    return layer < _layers.size() ? _layers[layer].name() : none;
}

double Animator::StateLength() const { return _layers.empty() ? 0 : _layers[0].length() / _layers[0].current().speed; }

void Animator::AdvanceAll(World& world) {
    RunningComponents<Animator>::ForEach([&](Animator& animator) {
        CatchAndLog(animator.object().name, [&] { animator.Advance(world.deltaTime * animator.speed); });
    });
}

void Animator::Evaluate() {
    if (running()) Advance(0);
}

void Animator::Advance(double seconds) {
    const bool begins = std::exchange(_restarts, false) || controller != _activeController;
    if (begins) Begin();
    for (auto& layer : _layers) AdvanceState(layer, begins ? 0 : seconds);
    Write();
    for (const auto& layer : _layers) layer.clips->GoTo(std::min(layer.time, layer.length()));
}

void Animator::AdvanceState(Layer& layer, double seconds) {
    layer.blendElapsed += std::abs(seconds);
    if (const auto* transition = FindTransition(layer)) {
        if (!transition->trigger.empty()) ResetTrigger(transition->trigger);
        const auto& states = layer.controller->states;
        Enter(layer, states.find(transition->to) - states.begin(), transition->blend);
    } else {
        layer.time += seconds * layer.current().speed;
        if (layer.current().exclusive)
            for (const auto& ignored : layer.controller->transitions) _parameters.erase(ignored.trigger);
    }
    const double length = layer.length();
    const bool loops = layer.current().loops && length > 0;
    if (layer.time < 0) layer.time = loops ? length + std::fmod(layer.time, length) : 0;
    if (loops && layer.time >= length) {
        layer.clips->GoTo(length);
        layer.clips->Rewind();
        layer.time = std::fmod(layer.time, length);
    }
}

/// Resolves the fields that any state animates and enters the first state of each layer.
void Animator::Begin() {
    for (const auto& field : _fields) field.value.Write(field.restValue);
    for (const auto& layer : _layers) layer.clips->End();
    _fields.clear();
    _layers.clear();
    _activeController = controller;
    if (!controller) return;
    AddLayer(*controller);
    for (const auto& layer : controller->layers) AddLayer(*layer);
}

void Animator::AddLayer(const AnimatorController& states) {
    if (states.states.empty()) return;
    auto& layer = _layers.emplace_back(&states);
    const auto channelOf = [&](std::size_t field) -> Layer::Channel& {
        const auto found = std::ranges::find(layer.channels, field, &Layer::Channel::field);
        if (found != layer.channels.end()) return *found;
        const auto& rest = _fields[field].restValue;
        return layer.channels.emplace_back(field, rest, rest, std::vector<const Keyframes*>(states.states.size()));
    };
    for (std::size_t state = 0; state < states.states.size(); ++state)
        for (const auto& track : states.states.begin()[state].second.animation->tracks)
            for (const auto& field : track->fields)
                CatchAndLog(states.name, [&] { channelOf(FieldIndex(field)).keys[state] = &field.keys; });
    Enter(layer, 0, 0);
}

std::size_t Animator::FieldIndex(const AnimatedField& authored) {
    for (std::size_t i = 0; i < _fields.size(); ++i)
        if (_fields[i].authored->target == authored.target && _fields[i].authored->field == authored.field) return i;
    const AnimatedValue value(authored, object());
    _fields.emplace_back(&authored, value, value.Read());
    return _fields.size() - 1;
}

void Animator::Enter(Layer& layer, std::size_t state, double blend) {
    if (layer.clips) {
        layer.clips->End();
        for (const auto& behaviour : layer.current().behaviours) behaviour->Exited(*this);
    }
    layer.state = state;
    layer.blendElapsed = 0;
    layer.blendDuration = blend;
    for (auto& channel : layer.channels) channel.from = channel.value;
    layer.clips = std::make_unique<ClipPlayback>(layer.current().animation, 0, [this](const Track&) {
        static const Bindings none;
        return ClipContext{object(), object(), none};
    });
    for (const auto& behaviour : layer.current().behaviours) behaviour->Entered(*this);
    layer.time = GetFloat(layer.current().cycleOffset) * layer.length();
}

const Transition* Animator::FindTransition(const Layer& layer) const {
    const auto canTransition = [&](const Transition& transition) {
        const bool waits = transition.atEnd || (transition.trigger.empty() && transition.when.empty());
        if (waits && layer.time < layer.length()) return false;
        if (!transition.trigger.empty() && GetFloat(transition.trigger) == 0) return false;
        return std::ranges::all_of(transition.when,
                                   [&](const auto& each) { return each.second.Contains(GetFloat(each.first)); });
    };
    const auto firstOf = [&](const std::vector<Transition>& candidates) {
        const auto found = std::ranges::find_if(candidates, canTransition);
        return found == candidates.end() ? nullptr : &*found;
    };
    const auto* fromAnyState = layer.current().exclusive ? nullptr : firstOf(layer.controller->transitions);
    return fromAnyState ? fromAnyState : firstOf(layer.current().transitions);
}

void Animator::Write() {
    for (auto& field : _fields) field.sum = field.restValue;
    for (std::size_t index = 0; index < _layers.size(); ++index) {
        auto& layer = _layers[index];
        const float blend =
            layer.blendElapsed < layer.blendDuration ? float(layer.blendElapsed / layer.blendDuration) : 1;
        const float weight = GetLayerWeight(index);
        for (auto& [fieldIndex, value, from, keys] : layer.channels) {
            auto& field = _fields[fieldIndex];
            value = field.restValue;
            if (keys[layer.state]) keys[layer.state]->At(layer.time, value);
            for (std::size_t i = 0; i < value.size(); ++i) {
                value[i] = std::lerp(from[i], value[i], blend);
                field.sum[i] += (value[i] - field.restValue[i]) * weight;
            }
        }
    }
    for (const auto& field : _fields) field.value.Write(field.sum);
}

} // namespace Engine
