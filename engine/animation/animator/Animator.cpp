#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/ClipPlayback.h"
#include "engine/frame/RunningComponents.h"

namespace Engine {

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Enabled() { RunningComponents<Animator>::Add(*this); }
void Animator::Disabled() { RunningComponents<Animator>::Remove(*this); }
void Animator::Destroyed() {
    if (_clips) _clips->End();
}

float Animator::GetFloat(const std::string& name) const {
    const auto* value = _parameters.Get(name);
    return value ? *value : 0;
}

const std::string& Animator::state() const {
    static const std::string none;
    return _clips ? Current().first : none;
}

double Animator::StateLength() const {
    return _clips ? Current().second.animation->length / Current().second.speed : 0;
}

void Animator::AdvanceAll(World& world) {
    RunningComponents<Animator>::ForEach([&](Animator& animator) {
        CatchAndLog(animator.object().name, [&] { animator.Advance(world.deltaTime * animator.speed); });
    });
}

void Animator::Advance(double seconds) {
    const bool begins = controller != _activeController;
    if (begins) Begin();
    if (!_clips) return;
    _blendElapsed += seconds;
    if (const auto* transition = FindTransition()) {
        if (!transition->trigger.empty()) ResetTrigger(transition->trigger);
        Enter(_activeController->states.find(transition->to) - _activeController->states.begin(), transition->blend);
    } else if (!begins) {
        _time += seconds * Current().second.speed;
    }
    const auto& state = Current().second;
    const double length = state.animation->length;
    if (state.loops && length > 0 && _time >= length) {
        _clips->GoTo(length);
        _clips->Rewind();
        _time = std::fmod(_time, length);
    }
    Write();
    _clips->GoTo(std::min(_time, length));
}

/// Resolves the fields that any state animates and enters the first state.
void Animator::Begin() {
    for (const auto& field : _fields) field.value.Write(field.restValue);
    _fields.clear();
    if (_clips) _clips->End();
    _clips = nullptr;
    _activeController = controller;
    if (!_activeController || _activeController->states.empty()) return;
    for (std::size_t state = 0; state < _activeController->states.size(); ++state)
        for (const auto& track : _activeController->states.begin()[state].second.animation->tracks)
            for (const auto& field : track->fields)
                CatchAndLog(_activeController->name, [&] { FieldOf(field).keys[state] = &field.keys; });
    Enter(0, 0);
}

Animator::Field& Animator::FieldOf(const AnimatedField& authored) {
    for (auto& field : _fields)
        if (field.authored->target == authored.target && field.authored->field == authored.field) return field;
    const AnimatedValue value(authored, object());
    return _fields.emplace_back(&authored, value, value.Read(), value.Read(),
                                std::vector<const Keyframes*>(_activeController->states.size()));
}

void Animator::Enter(std::size_t state, double blend) {
    if (_clips) {
        _clips->End();
        for (const auto& behaviour : Current().second.behaviours) behaviour->Exited(*this);
    }
    _state = state;
    _time = _blendElapsed = 0;
    _blendDuration = blend;
    for (auto& field : _fields) field.from = field.value.Read();
    _clips = std::make_unique<ClipPlayback>(Current().second.animation, 0, [this](const Track&) {
        static const Bindings none;
        return ClipContext{object(), object(), none};
    });
    for (const auto& behaviour : Current().second.behaviours) behaviour->Entered(*this);
}

const Transition* Animator::FindTransition() const {
    for (const auto* candidates : {&_activeController->transitions, &Current().second.transitions})
        for (const auto& transition : *candidates)
            if (CanTransition(transition)) return &transition;
    return nullptr;
}

bool Animator::CanTransition(const Transition& transition) const {
    const bool waits = transition.atEnd || (transition.trigger.empty() && transition.when.empty());
    if (waits && _time < Current().second.animation->length) return false;
    if (!transition.trigger.empty() && GetFloat(transition.trigger) == 0) return false;
    return std::ranges::all_of(transition.when,
                               [&](const auto& each) { return each.second.Contains(GetFloat(each.first)); });
}

void Animator::Write() {
    const float weight = _blendElapsed < _blendDuration ? float(_blendElapsed / _blendDuration) : 1;
    for (const auto& field : _fields) {
        auto value = field.restValue;
        if (const auto* keys = field.keys[_state]) keys->At(_time, value);
        for (std::size_t i = 0; i < value.size(); ++i) value[i] = field.from[i] + (value[i] - field.from[i]) * weight;
        field.value.Write(value);
    }
}

} // namespace Engine
