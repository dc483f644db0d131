#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Color.h"
#include "engine/scene/Math.h"
#include <array>
#include <cmath>
#include <cstring>

namespace Engine {

/// What a value of one type is made of, for those who change it over time without knowing the type.
struct Numbers {
    using Value = std::array<float, 4>; // as many as there are, from the front
    int count = 0;                      // none: such a value cannot be animated
    void (*read)(const void* from, Value& to) = nullptr;
    void (*write)(void* to, const Value& from) = nullptr;
};

template <class T>
constexpr Numbers Floats{sizeof(T) / sizeof(float),
                         [](const void* from, Numbers::Value& to) { std::memcpy(to.data(), from, sizeof(T)); },
                         [](void* to, const Numbers::Value& from) { std::memcpy(to, from.data(), sizeof(T)); }};

template <class T> constexpr Numbers NumbersOf;
template <> inline constexpr Numbers NumbersOf<float> = Floats<float>;
template <> inline constexpr Numbers NumbersOf<vec2> = Floats<vec2>;
template <> inline constexpr Numbers NumbersOf<vec3> = Floats<vec3>;
template <> inline constexpr Numbers NumbersOf<vec4> = Floats<vec4>;
template <> inline constexpr Numbers NumbersOf<Color> = Floats<Color>;
template <>
inline constexpr Numbers NumbersOf<int>{
    1, [](const void* from, Numbers::Value& to) { to[0] = float(*static_cast<const int*>(from)); },
    [](void* to, const Numbers::Value& from) { *static_cast<int*>(to) = int(std::lround(from[0])); }};
template <>
inline constexpr Numbers NumbersOf<bool>{
    1, [](const void* from, Numbers::Value& to) { to[0] = *static_cast<const bool*>(from); },
    [](void* to, const Numbers::Value& from) { *static_cast<bool*>(to) = from[0] > 0.5f; }};

/// A described field that can be animated, counted from the base through which its objects are held.
struct NumberField {
    std::string_view name;
    std::ptrdiff_t offset;
    Numbers numbers;
};
template <class T, class Base> std::vector<NumberField> NumberFieldsOf() {
    std::vector<NumberField> fields;
    T example;
    const auto* base = reinterpret_cast<const char*>(static_cast<const Base*>(&example));
    boost::mp11::mp_for_each<Common::Members<T>>([&](auto member) {
        const auto& field = example.*member.pointer;
        if constexpr (constexpr auto numbers = NumbersOf<std::remove_cvref_t<decltype(field)>>; numbers.count > 0)
            fields.push_back({member.name, reinterpret_cast<const char*>(&field) - base, numbers});
    });
    return fields;
}

} // namespace Engine
