#include "engine/animation/Keys.h"
#include "engine/assets/Fields.h"

namespace Engine {

void Keys::At(double time, Numbers::Value& value) const {
    if (keys.empty()) return;
    const auto next = std::ranges::upper_bound(keys, float(time), {}, &Key::time);
    const auto& to = next == keys.end() ? keys.back() : *next;
    const auto& from = next == keys.begin() ? to : next[-1];
    const float span = to.time - from.time;
    const float share = span > 0 ? Easing(to.ease).At((float(time) - from.time) / span) : 1;
    for (int i = 0; i < count; ++i) value[i] = from.value[i] + (to.value[i] - from.value[i]) * share;
}

void Keys::Write(double time, void* field, const Numbers& numbers) const {
    Numbers::Value value;
    numbers.read(field, value);
    At(time, value);
    numbers.write(field, value);
}

} // namespace Engine

namespace Common {

static int ReadValue(const json::value& from, Engine::Numbers::Value& to, const Place& place) {
    if (from.is_string()) {
        Engine::Color color;
        ReadJson(from, color, place);
        to = {color.r, color.g, color.b, color.a};
    } else if (const auto* list = from.if_array()) {
        if (list->empty() || list->size() > 4) throw ContentError(place, "a value has one to four numbers");
        for (std::size_t i = 0; i < list->size(); ++i) ReadJson((*list)[i], to[i], place[i]);
        return int(list->size());
    } else {
        ReadJson(from, to[0], place);
        to.fill(to[0]);
    }
    return 4;
}

void JsonCodec<Engine::Keys>::Read(const json::value& from, Engine::Keys& to, const Place& place) {
    to = {};
    const auto& list = *ListIn(from, place);
    for (std::size_t i = 0; i < list.size(); ++i) {
        const auto& parts = *ListIn(list[i], place[i]);
        if (parts.size() < 2 || parts.size() > 3) throw ContentError(place[i], "a key is [seconds, value, ease]");
        auto& key = to.keys.emplace_back();
        ReadJson(parts[0], key.time, place[i][0]);
        to.count = std::min(to.count, ReadValue(parts[1], key.value, place[i][1]));
        if (parts.size() > 2) ReadJson(parts[2], key.ease, place[i][2]);
        if (i > 0 && key.time < to.keys[i - 1].time) throw ContentError(place[i], "keys go forward in time");
    }
}

} // namespace Common
