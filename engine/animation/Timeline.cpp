#include "engine/animation/Timeline.h"
#include "engine/assets/Types.h"

namespace Engine {

TrackTarget Track::Target() const {
    if (!fields.empty()) return TrackTarget::Animator;
    return clips.empty() ? TrackTarget::Object : clips.front().asset->Target();
}

void Timeline::Loaded() {
    if (length > 0) return;
    for (const auto& track : tracks) {
        for (const auto& field : track->fields) length = std::max<double>(length, field.keys.length());
        for (const auto& clip : track->clips) length = std::max(length, clip.end());
    }
}

// ---- animated fields

/// What "alpha" or "Image.color" means: the component, if it is one's, and the field.
static std::pair<const ComponentType*, const DescribedType::Field*> Parse(std::string_view name) {
    const auto dot = name.find('.');
    const auto* component = dot == name.npos ? nullptr : ComponentTypes::Find(name.substr(0, dot));
    if (dot != name.npos && !component)
        throw ContentError("there is no component " + std::string(name.substr(0, dot)) +
                           DidYouMean(name.substr(0, dot), ComponentTypes::Names()));
    const auto& type = component ? *component : FieldsOfObjects();
    const auto* field = type.Find(name.substr(dot + 1));
    if (field && field->kind->numbers.count) return {component, field};
    std::vector<std::string_view> names;
    for (const auto& each : type.fields)
        if (each.kind->numbers.count) names.push_back(each.name);
    throw ContentError(std::string(type.name) + " has no \"" + std::string(name.substr(dot + 1)) +
                       "\" that can be animated" + DidYouMean(name.substr(dot + 1), names));
}

AnimatedValue::AnimatedValue(const AnimatedField& animated, const SceneObject& root) {
    const auto object = root.Find(animated.of);
    if (!object) throw ContentError("there is no \"" + animated.of + "\" below \"" + root.name + "\"");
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
    _numbers = field->kind->numbers;
}

Numbers::Value AnimatedValue::Read() const {
    Numbers::Value value{};
    if (_owner && _value) _numbers.read(_value, value);
    if (_owner && !_value) value[0] = static_cast<SceneObject&>(*_owner).active();
    return value;
}

void AnimatedValue::Write(const Numbers::Value& value) const {
    if (_owner && _value) _numbers.write(_value, value);
    if (_owner && !_value) static_cast<SceneObject&>(*_owner).SetActive(value[0] > 0.5f);
}

void AnimatedValue::Follow(const Keys& keys, double time) const {
    auto value = Read();
    keys.At(time, value);
    Write(value);
}

} // namespace Engine

namespace Common {

void JsonCodec<Engine::AnimatedField>::Read(const json::value& from, Engine::AnimatedField& to, const Place& place) {
    ReaderOf<Engine::AnimatedField>().Read(&to, from, place);
    if (to.field == "active") return;
    try {
        Engine::Parse(to.field);
    } catch (const ContentError& error) {
        throw ContentError(place["field"], error.what());
    }
}

void JsonCodec<Engine::TimelineClip>::Read(const json::value& from, Engine::TimelineClip& to, const Place& place) {
    ReaderOf<Engine::TimelineClip>().Read(&to, from, place);
    if (!to.asset) throw ContentError(place, "a clip needs its \"asset\"");
    std::vector<std::string_view> names;
    for (const auto& field : to.asset->Fields()) names.push_back(field.name);
    for (const auto& [name, keys] : to.curves)
        if (std::ranges::find(names, name) == names.end())
            throw ContentError(place["curves"][name],
                               "\"" + name + "\" is nothing that a curve can move" + DidYouMean(name, names));
}

} // namespace Common
