#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Color.h"
#include "engine/scene/Math.h"
#include <algorithm>
#include <cmath>
#include <string_view>

namespace Engine {

/// How numbers that change over time get into a value of one type.
struct Numbers {
    int count = 0; // none: such a value cannot be animated
    void (*write)(void* value, const float* numbers, int count) = nullptr;
};

namespace Detail {
inline void WriteFloats(void* value, const float* numbers, int count) {
    std::copy_n(numbers, count, static_cast<float*>(value));
}
} // namespace Detail

template <class T> constexpr Numbers NumbersOf;
template <> inline constexpr Numbers NumbersOf<float>{1, Detail::WriteFloats};
template <> inline constexpr Numbers NumbersOf<vec2>{2, Detail::WriteFloats};
template <> inline constexpr Numbers NumbersOf<vec3>{3, Detail::WriteFloats};
template <> inline constexpr Numbers NumbersOf<vec4>{4, Detail::WriteFloats};
template <> inline constexpr Numbers NumbersOf<Color>{4, Detail::WriteFloats};
template <>
inline constexpr Numbers NumbersOf<int>{
    1, [](void* value, const float* numbers, int) { *static_cast<int*>(value) = int(std::lround(*numbers)); }};
template <>
inline constexpr Numbers NumbersOf<bool>{
    1, [](void* value, const float* numbers, int) { *static_cast<bool*>(value) = *numbers > 0.5f; }};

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
