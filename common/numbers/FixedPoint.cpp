#include "common/numbers/FixedPoint.h"
#include "common/errors/Errors.h"
#include <algorithm>
#include <charconv>
#include <numeric>
#include <optional>
#include <utility>
#include <vector>

namespace Common {

FixedPoint operator/(FixedPoint a, FixedPoint b) {
    if (b._raw == 0) throw DivideByZeroException("Attempted to divide by zero.");
    if (a == b) return FixedPoint::One; // common, and the division below is slow
    const bool negative = (a._raw < 0) != (b._raw < 0);
    const auto magnitude = [](std::int64_t raw) { return raw < 0 ? -static_cast<__int128>(raw) : __int128(raw); };
    const __int128 dividend = magnitude(a._raw) << 32, divisor = magnitude(b._raw);
    const __int128 quotient = dividend / divisor, rest = dividend - quotient * divisor;
    const __int128 nearest = quotient + (rest * 2 >= divisor);
    return FixedPoint::Clamped(negative ? -nearest : nearest);
}

FixedPoint::FixedPoint(double value) {
    char text[32];
    const auto end = std::to_chars(text, text + sizeof text, value).ptr;
    *this = Parse({text, end});
}

namespace {

using UInt128 = unsigned __int128;

/// digits * 10^exponent
struct Decimal {
    UInt128 digits = 0;
    int exponent = 0;
};

/// Removes digits with at most one point from the front of the text. Significant digits beyond the 28th exceed the
/// precision and only affect the exponent.
std::optional<Decimal> TakeMantissa(std::string_view& text) {
    Decimal number;
    int significantDigits = 0;
    bool hasDigits = false, hasPoint = false;
    for (; !text.empty(); text.remove_prefix(1)) {
        const char c = text.front();
        if (c == '.' && !std::exchange(hasPoint, true)) continue;
        if (c < '0' || c > '9') break;
        hasDigits = true;
        if (significantDigits < 28) {
            number.digits = number.digits * 10 + unsigned(c - '0');
            if (number.digits) ++significantDigits;
            number.exponent -= hasPoint;
        } else {
            number.exponent += !hasPoint;
        }
    }
    return hasDigits ? std::optional(number) : std::nullopt;
}

/// Reads all that follows the mantissa: nothing, or an exponent such as "e-3".
std::optional<int> ParseExponent(std::string_view text) {
    constexpr int Limit = 1000;
    if (text.empty()) return 0;
    if (text.front() != 'e' && text.front() != 'E') return std::nullopt;
    text.remove_prefix(1);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    int power = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), power);
    if (error == std::errc::invalid_argument || end != text.data() + text.size()) return std::nullopt;
    if (error == std::errc::result_out_of_range) return text.starts_with('-') ? -Limit : Limit;
    return std::clamp(power, -Limit, Limit);
}

/// number * 2^32, rounded to the nearest; 2^64 for all that is larger.
__int128 ToRawMagnitude(Decimal number) {
    constexpr UInt128 Max = ~UInt128(0);
    constexpr __int128 Overflow = __int128(1) << 64;
    auto [digits, exponent] = number;
    for (; exponent > 0; --exponent) {
        if (digits > Max / 10) return Overflow;
        digits *= 10;
    }
    UInt128 divisor = 1;
    for (; exponent < 0; ++exponent) {
        if (divisor > Max / 20) return 0;
        divisor *= 10;
    }
    UInt128 raw = digits / divisor, rest = digits % divisor;
    if (raw >> 32) return Overflow;
    // Long division bit by bit, because the remainder may use all 128 bits.
    for (int bit = 0; bit < 32; ++bit) {
        rest *= 2;
        raw = raw * 2 + (rest >= divisor);
        if (rest >= divisor) rest -= divisor;
    }
    return __int128(raw + (rest * 2 >= divisor));
}

} // namespace

FixedPoint FixedPoint::Parse(std::string_view text) {
    const bool negative = text.starts_with('-');
    auto rest = text.substr(negative || text.starts_with('+') ? 1 : 0);
    const auto mantissa = TakeMantissa(rest);
    const auto exponent = ParseExponent(rest);
    if (!mantissa || !exponent) throw FormatException("\"" + std::string(text) + "\" is not a number.");
    const auto magnitude = ToRawMagnitude({mantissa->digits, mantissa->exponent + *exponent});
    return Clamped(negative ? -magnitude : magnitude);
}

std::string FixedPoint::ToString() const {
    const std::uint64_t magnitude = _raw < 0 ? 0 - std::uint64_t(_raw) : std::uint64_t(_raw);
    const std::uint64_t fraction = magnitude & 0xFFFFFFFFu;
    std::string text = (_raw < 0 ? "-" : "") + std::to_string(magnitude >> 32);
    if (!fraction) return text;
    // Ten digits always round-trip; usually fewer are enough.
    unsigned __int128 power = 1;
    for (std::size_t count = 1;; ++count) {
        power *= 10;
        const auto digits = (fraction * power + (std::uint64_t(1) << 31)) >> 32;
        if (((digits << 32) + power / 2) / power != fraction) continue;
        const auto written = std::to_string(std::uint64_t(digits));
        return text + "." + std::string(count - written.size(), '0') + written;
    }
}

FixedPoint Round(FixedPoint value) {
    const std::int64_t whole = value.Raw() >> 32, fraction = value.Raw() & 0xFFFFFFFF, half = std::int64_t(1) << 31;
    const bool up = fraction > half || (fraction == half && whole % 2);
    return FixedPoint::FromRaw(whole * 2 * half) + int(up);
}

static void VerifyNotEmpty(std::span<const FixedPoint> values) {
    if (values.empty()) throw InvalidOperationException("Sequence contains no elements");
}

FixedPoint Sum(std::span<const FixedPoint> values) {
    return std::accumulate(values.begin(), values.end(), FixedPoint::Zero);
}

FixedPoint Average(std::span<const FixedPoint> values) {
    VerifyNotEmpty(values);
    return Sum(values) / int(values.size());
}

FixedPoint Median(std::span<const FixedPoint> values) {
    VerifyNotEmpty(values);
    std::vector sorted(values.begin(), values.end());
    std::ranges::sort(sorted);
    return (sorted[(sorted.size() - 1) / 2] + sorted[sorted.size() / 2]) / FixedPoint::Two;
}

FixedPoint Mode(std::span<const FixedPoint> values) {
    VerifyNotEmpty(values);
    return *std::ranges::max_element(values, {}, [&](FixedPoint value) { return std::ranges::count(values, value); });
}

} // namespace Common
