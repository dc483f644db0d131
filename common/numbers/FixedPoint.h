#pragma once
#include <compare>
#include <cstdint>
#include <functional>
#include <limits>
#include <span>
#include <string>
#include <string_view>

namespace Common {

/// A signed Q32.32 number. Arithmetic is deterministic across machines and saturates instead of overflowing.
class FixedPoint {
public:
    constexpr FixedPoint() = default;
    constexpr FixedPoint(int whole) : _raw(std::int64_t(whole) * (std::int64_t(1) << 32)) {}
    /// Converts through the value's shortest decimal form, so that 0.6 gives the number nearest to six tenths.
    explicit FixedPoint(double value);
    static constexpr FixedPoint FromRaw(std::int64_t raw) {
        FixedPoint result;
        result._raw = raw;
        return result;
    }
    /// Decimal text with an optional sign and exponent. Throws a FormatException.
    static FixedPoint Parse(std::string_view text);

    static const FixedPoint Zero, One, Two, Half, OneHundred, MinValue, MaxValue;

    constexpr std::int64_t Raw() const { return _raw; }
    /// The integer part, rounded toward minus infinity.
    explicit constexpr operator int() const { return int(_raw >> 32); }
    explicit constexpr operator std::int64_t() const { return _raw >> 32; }
    explicit constexpr operator double() const { return double(_raw) / 4294967296.0; }
    /// The shortest decimal text that reads back to the same number.
    std::string ToString() const;

    constexpr auto operator<=>(const FixedPoint&) const = default;
    friend constexpr FixedPoint operator+(FixedPoint a, FixedPoint b) {
        std::int64_t sum;
        if (__builtin_add_overflow(a._raw, b._raw, &sum)) return a._raw < 0 ? Lowest() : Highest();
        return FromRaw(sum);
    }
    friend constexpr FixedPoint operator-(FixedPoint a, FixedPoint b) {
        std::int64_t difference;
        if (__builtin_sub_overflow(a._raw, b._raw, &difference)) return a._raw < 0 ? Lowest() : Highest();
        return FromRaw(difference);
    }
    /// Rounds toward minus infinity.
    friend constexpr FixedPoint operator*(FixedPoint a, FixedPoint b) {
        return Clamped((static_cast<__int128>(a._raw) * b._raw) >> 32);
    }
    /// Rounds to nearest, ties away from zero. Throws a DivideByZeroException.
    friend FixedPoint operator/(FixedPoint a, FixedPoint b);
    constexpr FixedPoint operator-() const { return FixedPoint() - *this; }
    constexpr FixedPoint& operator+=(FixedPoint other) { return *this = *this + other; }
    constexpr FixedPoint& operator-=(FixedPoint other) { return *this = *this - other; }
    constexpr FixedPoint& operator*=(FixedPoint other) { return *this = *this * other; }
    FixedPoint& operator/=(FixedPoint other) { return *this = *this / other; }

private:
    static constexpr FixedPoint Lowest() { return FromRaw(std::numeric_limits<std::int64_t>::min()); }
    static constexpr FixedPoint Highest() { return FromRaw(std::numeric_limits<std::int64_t>::max()); }
    static constexpr FixedPoint Clamped(__int128 raw) {
        return raw < Lowest()._raw ? Lowest() : raw > Highest()._raw ? Highest() : FromRaw(std::int64_t(raw));
    }
    std::int64_t _raw = 0;
};

inline constexpr FixedPoint FixedPoint::Zero = FixedPoint(0), FixedPoint::One = FixedPoint(1),
                            FixedPoint::Two = FixedPoint(2), FixedPoint::OneHundred = FixedPoint(100),
                            FixedPoint::Half = FixedPoint::FromRaw(std::int64_t(1) << 31),
                            FixedPoint::MinValue = FixedPoint::Lowest(), FixedPoint::MaxValue = FixedPoint::Highest();

/// Rounds to the nearest integer, ties to even.
FixedPoint Round(FixedPoint value);

/// Zero for an empty list.
FixedPoint Sum(std::span<const FixedPoint> values);
/// These throw an InvalidOperationException for an empty list.
FixedPoint Average(std::span<const FixedPoint> values);
FixedPoint Median(std::span<const FixedPoint> values);
/// The most frequent value; on a tie, the first.
FixedPoint Mode(std::span<const FixedPoint> values);

} // namespace Common

template <> struct std::hash<Common::FixedPoint> {
    std::size_t operator()(Common::FixedPoint value) const noexcept { return std::hash<std::int64_t>()(value.Raw()); }
};
