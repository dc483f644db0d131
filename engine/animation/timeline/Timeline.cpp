#include "engine/animation/timeline/Timeline.h"
#include "engine/assets/Types.h"

namespace Engine {

float TimelineClip::WeightAt(double time) const {
    if (time < start || time > end()) return 0;
    const auto ramp = [](double seconds, double ease) { return Easing(Ease::InOutSine).At(float(seconds / ease)); };
    const float risen = easeIn > 0 ? ramp(time - start, easeIn) : 1;
    const float fallen = easeOut > 0 ? ramp(time - (end() - easeOut), easeOut) : 0;
    return risen * (1 - fallen); // so that the weights of a cross-fade add up to exactly 1
}

void MixerTrack::Loaded() {
    for (std::size_t i = 1; i < clips.size(); ++i) {
        auto &first = clips[i - 1], &second = clips[i];
        const double overlap = first.end() - second.start;
        if (overlap > 0 && first.start < second.start && first.end() <= second.end())
            first.easeOut = second.easeIn = overlap;
    }
}

TrackTarget Track::Target() const {
    if (!fields.empty()) return TrackTarget::Animator;
    return clips.empty() ? TrackTarget::Object : clips.front().asset->Target();
}

void Timeline::Loaded() {
    if (std::ranges::count(tracks, nullptr)) throw ContentError("null is no track");
    if (length > 0) return;
    for (const auto& track : tracks) {
        for (const auto& field : track->fields) length = std::max<double>(length, field.keys.length());
        for (const auto& clip : track->clips) length = std::max(length, clip.end());
    }
}

// ---- animated fields

/// Resolves "alpha" or "Image.color" to a component type (null for the object itself) and a field.
static std::pair<const ComponentType*, const DescribedType::Field*> Parse(std::string_view name) {
    const auto dot = name.find('.');
    const auto* component = dot == name.npos ? nullptr : ComponentTypes::Find(name.substr(0, dot));
    if (dot != name.npos && !component)
        throw ContentError("there is no component " + std::string(name.substr(0, dot)) +
                           DidYouMean(name.substr(0, dot), ComponentTypes::Names()));
    const auto& type = component ? *component : SceneObjectFields();
    const auto* field = type.Find(name.substr(dot + 1));
    if (field && field->kind->codec.count) return {component, field};
    std::vector<std::string_view> names;
    for (const auto& each : type.fields)
        if (each.kind->codec.count) names.push_back(each.name);
    throw ContentError(std::string(type.name) + " has no \"" + std::string(name.substr(dot + 1)) +
                       "\" that can be animated" + DidYouMean(name.substr(dot + 1), names));
}

AnimatedValue::AnimatedValue(const AnimatedField& animated, const SceneObject& root) {
    const auto object = root.Find(animated.target);
    if (!object) throw ContentError("there is no \"" + animated.target + "\" below \"" + root.name + "\"");
    _owner = object;
    if (animated.field == "active") return;
    const auto [type, field] = Parse(animated.field);
    void* holder = &*object;
    if (type) {
        auto* component = object->Get(*type);
        if (!component) throw ContentError("\"" + object->name + "\" has no " + std::string(type->name));
        _owner = *component;
        holder = component;
    }
    _value = field->In(holder);
    _codec = field->kind->codec;
}

FloatCodec::Value AnimatedValue::Read() const {
    FloatCodec::Value value{};
    if (_owner && _value) _codec.read(_value, value);
    if (_owner && !_value) value[0] = static_cast<SceneObject&>(*_owner).active();
    return value;
}

void AnimatedValue::Write(const FloatCodec::Value& value) const {
    if (_owner && _value) _codec.write(_value, value);
    if (_owner && !_value) static_cast<SceneObject&>(*_owner).SetActive(value[0] > 0.5f);
}

void AnimatedValue::Sample(const Keyframes& keys, double time) const {
    auto value = Read();
    keys.At(time, value);
    Write(value);
}

} // namespace Engine

namespace Common {

void JsonCodec<Engine::AnimatedField>::Read(const json::value& from, Engine::AnimatedField& to,
                                            const JsonLocation& location) {
    ReaderOf<Engine::AnimatedField>().Read(&to, from, location);
    if (to.field == "active") return;
    try {
        Engine::Parse(to.field);
    } catch (const ContentError& error) {
        throw ContentError(location["field"], error.what());
    }
}

void JsonCodec<Engine::TimelineClip>::Read(const json::value& from, Engine::TimelineClip& to,
                                           const JsonLocation& location) {
    ReaderOf<Engine::TimelineClip>().Read(&to, from, location);
    if (!to.asset) throw ContentError(location, "a clip needs its \"asset\"");
    std::vector<std::string_view> names;
    for (const auto& field : to.asset->Fields()) names.push_back(field.name);
    for (const auto& [name, keys] : to.curves)
        if (std::ranges::find(names, name) == names.end())
            throw ContentError(location["curves"][name],
                               "\"" + name + "\" is nothing that a curve can move" + DidYouMean(name, names));
}

} // namespace Common
