#pragma once
#include "common/json/Describe.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include <array>
#include <cmath>
#include <cstring>

namespace Engine {

/// Converts a value to and from up to four floats, so that it can be animated without knowing its type.
struct FloatCodec {
    using Value = std::array<float, 4>; // the first `count` are used
    int count = 0;                      // 0: the type cannot be animated
    void (*read)(const void* from, Value& to) = nullptr;
    void (*write)(void* to, const Value& from) = nullptr;
};

template <class T>
constexpr FloatCodec PlainFloatCodec{
    sizeof(T) / sizeof(float), [](const void* from, FloatCodec::Value& to) { std::memcpy(to.data(), from, sizeof(T)); },
    [](void* to, const FloatCodec::Value& from) { std::memcpy(to, from.data(), sizeof(T)); }};

template <class T> constexpr FloatCodec FloatCodecOf;
template <> inline constexpr FloatCodec FloatCodecOf<float> = PlainFloatCodec<float>;
template <> inline constexpr FloatCodec FloatCodecOf<vec2> = PlainFloatCodec<vec2>;
template <> inline constexpr FloatCodec FloatCodecOf<vec3> = PlainFloatCodec<vec3>;
template <> inline constexpr FloatCodec FloatCodecOf<vec4> = PlainFloatCodec<vec4>;
template <> inline constexpr FloatCodec FloatCodecOf<Color> = PlainFloatCodec<Color>;
template <>
inline constexpr FloatCodec FloatCodecOf<int>{
    1, [](const void* from, FloatCodec::Value& to) { to[0] = float(*static_cast<const int*>(from)); },
    [](void* to, const FloatCodec::Value& from) { *static_cast<int*>(to) = int(std::lround(from[0])); }};
template <>
inline constexpr FloatCodec FloatCodecOf<bool>{
    1, [](const void* from, FloatCodec::Value& to) { to[0] = *static_cast<const bool*>(from); },
    [](void* to, const FloatCodec::Value& from) { *static_cast<bool*>(to) = from[0] > 0.5f; }};

/// A reflected field that can be animated. The offset is relative to the base class through which instances are held.
struct AnimatableField {
    std::string_view name;
    std::ptrdiff_t offset;
    FloatCodec codec;
};
template <class T, class Base> std::vector<AnimatableField> AnimatableFieldsOf() {
    std::vector<AnimatableField> fields;
    T example;
    const auto* base = reinterpret_cast<const char*>(static_cast<const Base*>(&example));
    boost::mp11::mp_for_each<Common::Members<T>>([&](auto member) {
        const auto& field = example.*member.pointer;
        if constexpr (constexpr auto codec = FloatCodecOf<std::remove_cvref_t<decltype(field)>>; codec.count > 0)
            fields.push_back({member.name, reinterpret_cast<const char*>(&field) - base, codec});
    });
    return fields;
}

} // namespace Engine
