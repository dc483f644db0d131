#include "engine/animation/timeline/Keyframes.h"
#include "engine/assets/Fields.h"

namespace Engine {

void Keyframes::At(double time, FloatCodec::Value& value) const {
    if (keys.empty()) return;
    const auto next = std::ranges::upper_bound(keys, float(time), {}, &Key::time);
    const auto& to = next == keys.end() ? keys.back() : *next;
    const auto& from = next == keys.begin() ? to : next[-1];
    const float span = to.time - from.time;
    const float t = span > 0 ? Easing(to.ease).At((float(time) - from.time) / span) : 1;
    for (int i = 0; i < count; ++i) value[i] = from.value[i] + (to.value[i] - from.value[i]) * t;
}

void Keyframes::Write(double time, void* field, const FloatCodec& codec) const {
    FloatCodec::Value value;
    codec.read(field, value);
    At(time, value);
    codec.write(field, value);
}

} // namespace Engine

namespace Common {

static int ReadValue(const json::value& from, Engine::FloatCodec::Value& to, const JsonLocation& location) {
    if (from.is_string()) {
        Engine::Color color;
        ReadJson(from, color, location);
        to = {color.r, color.g, color.b, color.a};
    } else if (const auto* list = from.if_array()) {
        if (list->empty() || list->size() > 4) throw ContentError(location, "a value has one to four numbers");
        for (std::size_t i = 0; i < list->size(); ++i) ReadJson((*list)[i], to[i], location[i]);
        return int(list->size());
    } else {
        ReadJson(from, to[0], location);
        to.fill(to[0]);
    }
    return 4;
}

void JsonCodec<Engine::Keyframes>::Read(const json::value& from, Engine::Keyframes& to, const JsonLocation& location) {
    to = {};
    const auto& list = *ExpectArray(from, location);
    for (std::size_t i = 0; i < list.size(); ++i) {
        const auto& parts = *ExpectArray(list[i], location[i]);
        if (parts.size() < 2 || parts.size() > 3) throw ContentError(location[i], "a key is [seconds, value, ease]");
        auto& key = to.keys.emplace_back();
        ReadJson(parts[0], key.time, location[i][0]);
        to.count = std::min(to.count, ReadValue(parts[1], key.value, location[i][1]));
        if (parts.size() > 2) ReadJson(parts[2], key.ease, location[i][2]);
        if (i > 0 && key.time < to.keys[i - 1].time) throw ContentError(location[i], "keys go forward in time");
    }
}

} // namespace Common
