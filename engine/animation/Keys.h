#pragma once
#include "common/json/Json.h"
#include "engine/animation/Ease.h"
#include "engine/scene/Numbers.h"

namespace Engine {

/// What a field is over time, in content `[[0, 0.5], [0.3, 1, "OutBack"]]`: the seconds, the value and the ease on the
/// way to it. A value is a number, a list of them or a colour. Outside its keys it holds the outer values.
struct Keys {
    struct Key {
        float time = 0;
        Numbers::Value value{};
        Ease ease = DefaultEase;
    };
    std::vector<Key> keys;
    int count = 4; // of a value's numbers; what lies beyond is left as it is

    float length() const { return keys.empty() ? 0 : keys.back().time; }
    void At(double time, Numbers::Value& value) const;
    void Write(double time, void* field, const Numbers& numbers) const;
};

} // namespace Engine

template <> struct Common::JsonCodec<Engine::Keys> {
    static void Read(const json::value& from, Engine::Keys& to, const Place& place);
};
