#include "engine/animation/Animator.h"
#include "engine/animation/ClipRun.h"
#include "engine/frame/Running.h"

namespace Engine {

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Enabled() { Running<Animator>::Add(*this); }
void Animator::Disabled() { Running<Animator>::Remove(*this); }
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
    Running<Animator>::ForEach([&](Animator& animator) {
        Guard(animator.object().name, [&] { animator.Advance(world.deltaTime * animator.speed); });
    });
}

void Animator::Advance(double seconds) {
    const bool begins = controller != _played;
    if (begins) Begin();
    if (!_clips) return;
    _blended += seconds;
    if (const auto* way = FindWay()) {
        if (!way->trigger.empty()) ResetTrigger(way->trigger);
        Enter(_played->states.find(way->to) - _played->states.begin(), way->blend);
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

/// Finds all fields that a state moves, and enters the first state.
void Animator::Begin() {
    for (const auto& field : _fields) field.value.Write(field.rest);
    _fields.clear();
    if (_clips) _clips->End();
    _clips = nullptr;
    _played = controller;
    if (!_played || _played->states.empty()) return;
    for (std::size_t state = 0; state < _played->states.size(); ++state)
        for (const auto& track : _played->states.begin()[state].second.animation->tracks)
            for (const auto& field : track->fields)
                Guard(_played->name, [&] { FieldOf(field).keys[state] = &field.keys; });
    Enter(0, 0);
}

Animator::Field& Animator::FieldOf(const AnimatedField& authored) {
    for (auto& field : _fields)
        if (field.authored->of == authored.of && field.authored->field == authored.field) return field;
    const AnimatedValue value(authored, object());
    return _fields.emplace_back(&authored, value, value.Read(), value.Read(),
                                std::vector<const Keys*>(_played->states.size()));
}

void Animator::Enter(std::size_t state, double blend) {
    if (_clips) {
        _clips->End();
        for (const auto& behaviour : Current().second.behaviours) behaviour->Left(*this);
    }
    _state = state;
    _time = _blended = 0;
    _blend = blend;
    for (auto& field : _fields) field.from = field.value.Read();
    _clips = std::make_unique<ClipRun>(Current().second.animation, 0, [this](const Track&) {
        static const Bindings none;
        return ClipContext{object(), object(), none};
    });
    for (const auto& behaviour : Current().second.behaviours) behaviour->Entered(*this);
}

const Transition* Animator::FindWay() const {
    for (const auto* ways : {&_played->transitions, &Current().second.transitions})
        for (const auto& way : *ways)
            if (Open(way)) return &way;
    return nullptr;
}

bool Animator::Open(const Transition& way) const {
    const bool waits = way.atEnd || (way.trigger.empty() && way.when.empty());
    if (waits && _time < Current().second.animation->length) return false;
    if (!way.trigger.empty() && GetFloat(way.trigger) == 0) return false;
    return std::ranges::all_of(way.when, [&](const auto& each) { return each.second.Holds(GetFloat(each.first)); });
}

void Animator::Write() {
    const float share = _blended < _blend ? float(_blended / _blend) : 1;
    for (const auto& field : _fields) {
        auto value = field.rest;
        if (const auto* keys = field.keys[_state]) keys->At(_time, value);
        for (std::size_t i = 0; i < value.size(); ++i) value[i] = field.from[i] + (value[i] - field.from[i]) * share;
        field.value.Write(value);
    }
}

} // namespace Engine
