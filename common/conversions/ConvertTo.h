#pragma once
#include "common/errors/Errors.h"
#include "common/json/Describe.h"
#include "common/json/TypeName.h"
#include "common/numbers/FixedPoint.h"
#include "common/numbers/Guid.h"
#include <concepts>
#include <string>

namespace Common {

/// Case-insensitive comparison.
bool EqualIgnoringCase(std::string_view a, std::string_view b);

/// Formats a value the way game data writes it.
inline std::string ToText(std::string_view text) { return std::string(text); }
std::string ToText(std::same_as<bool> auto value) { return value ? "True" : "False"; }
std::string ToText(double value);
inline std::string ToText(int value) { return std::to_string(value); }
inline std::string ToText(FixedPoint value) { return value.ToString(); }
inline std::string ToText(const Guid& value) { return value.ToString(); }
std::string ToText(DescribedEnum auto value) { return std::string(NameOf(value)); }

/// Parses the text. On failure, returns false and leaves `to` unchanged.
bool FromText(std::string_view text, bool& to);
bool FromText(std::string_view text, int& to);
bool FromText(std::string_view text, FixedPoint& to);
bool FromText(std::string_view text, Guid& to);
template <DescribedEnum E> bool FromText(std::string_view text, E& to) {
    const auto member = EnumFromName<E>(text, true);
    if (member) to = *member;
    return member.has_value();
}

/// Converts to or from a string, or between number and enum. Empty when the conversion is not possible.
template <class T, class From> std::optional<T> TryConvertTo(const From& value) {
    if constexpr (std::same_as<T, From>) {
        return value;
    } else if constexpr (std::same_as<T, std::string> && requires { ToText(value); }) {
        return ToText(value);
    } else if constexpr (std::convertible_to<From, std::string_view> && requires(T to) { FromText(value, to); }) {
        T to{};
        return FromText(value, to) ? std::optional(to) : std::nullopt;
    } else if constexpr (std::is_enum_v<T> && std::same_as<From, FixedPoint>) {
        return T(int(value));
    } else if constexpr (std::same_as<T, FixedPoint> && (std::is_enum_v<From> || std::same_as<From, int>)) {
        return FixedPoint(int(value));
    } else {
        return std::nullopt;
    }
}

/// Like `TryConvertTo`, but throws an InvalidCastException on failure.
template <class T, class From> T ConvertTo(const From& value) {
    if (auto converted = TryConvertTo<T>(value)) return *std::move(converted);
    std::string text(TypeName<From>());
    if constexpr (requires { ToText(value); }) text = "\"" + ToText(value) + "\"";
    throw InvalidCastException(text + " cannot be converted to " + std::string(TypeName<T>()) + ".");
}

} // namespace Common
