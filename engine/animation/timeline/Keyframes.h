#pragma once
#include "common/json/Json.h"
#include "engine/animation/Ease.h"
#include "engine/math/FloatCodec.h"

namespace Engine {

/// A field's value over time. In content, `[[0, 0.5], [0.3, 1, "OutBack"]]`: seconds, value and the ease towards that
/// key. A value is a number, a list of numbers or a colour. It is constant outside the keys.
struct Keyframes {
    struct Key {
        float time = 0;
        FloatCodec::Value value{};
        Ease ease = DefaultEase;
    };
    std::vector<Key> keys;
    int count = 4; // animated components; the others are left unchanged

    float length() const { return keys.empty() ? 0 : keys.back().time; }
    void At(double time, FloatCodec::Value& value) const;
    void Write(double time, void* field, const FloatCodec& codec) const;
};

} // namespace Engine

template <> struct Common::JsonCodec<Engine::Keyframes> {
    static void Read(const json::value& from, Engine::Keyframes& to, const JsonLocation& location);
};
