#include "common/numbers/FixedPoint.h"
#include "common/errors/Errors.h"
#include <algorithm>
#include <charconv>
#include <numeric>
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

FixedPoint FixedPoint::Parse(std::string_view text) {
    const auto fail = [&] { throw FormatException("\"" + std::string(text) + "\" is not a number."); };
    std::size_t at = 0;
    const bool negative = !text.empty() && text[0] == '-';
    if (negative || (!text.empty() && text[0] == '+')) ++at;

    // Collects the digits as one integer with a decimal exponent. Significant digits beyond the 28th exceed the
    // precision and only affect the exponent.
    unsigned __int128 digits = 0;
    int exponent = 0, count = 0, digitsRead = 0;
    bool point = false;
    for (; at < text.size(); ++at) {
        const char c = text[at];
        if (c == '.' && !point) {
            point = true;
        } else if (c >= '0' && c <= '9') {
            ++digitsRead;
            if (count < 28) {
                digits = digits * 10 + unsigned(c - '0');
                if (digits) ++count;
                exponent -= point;
            } else {
                exponent += !point;
            }
        } else {
            break;
        }
    }
    if (!digitsRead) fail();
    if (at < text.size() && (text[at] == 'e' || text[at] == 'E')) {
        ++at;
        if (at < text.size() && text[at] == '+') ++at;
        int power = 0;
        const auto [end, error] = std::from_chars(text.data() + at, text.data() + text.size(), power);
        if (error == std::errc::result_out_of_range)
            power = text[at] == '-' ? -1000 : 1000;
        else if (error != std::errc())
            fail();
        exponent += std::clamp(power, -1000, 1000);
        at = std::size_t(end - text.data());
    }
    if (at != text.size()) fail();
    if (!digits) return Zero;

    // digits * 10^exponent * 2^32, rounded to the nearest.
    const auto clamped = [&] { return negative ? MinValue : MaxValue; };
    while (exponent > 0) {
        if (digits > (~static_cast<unsigned __int128>(0)) / 10) return clamped();
        digits *= 10;
        --exponent;
    }
    unsigned __int128 divisor = 1;
    for (; exponent < 0; ++exponent) {
        if (divisor > (~static_cast<unsigned __int128>(0)) / 20) return Zero;
        divisor *= 10;
    }
    const unsigned __int128 whole = digits / divisor;
    if (whole >> 32) return clamped();
    // Long division bit by bit, because the remainder may use all 128 bits.
    unsigned __int128 rest = digits % divisor, raw = whole;
    for (int bit = 0; bit < 32; ++bit) {
        rest *= 2;
        raw = raw * 2 + (rest >= divisor);
        if (rest >= divisor) rest -= divisor;
    }
    if (rest * 2 >= divisor) ++raw;
    return Clamped(negative ? -static_cast<__int128>(raw) : static_cast<__int128>(raw));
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
