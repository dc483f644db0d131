#pragma once
#include <array>
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Common {

/// Sixteen bytes. The first three groups of the text form are stored little-endian.
struct Guid {
    std::array<std::uint8_t, 16> Bytes{};

    auto operator<=>(const Guid&) const = default;
    bool IsEmpty() const { return *this == Guid(); }

    /// 36 characters, lowercase, hyphenated.
    std::string ToString() const;
    /// Takes any case, with or without hyphens, braces or parentheses. Throws a FormatException.
    static Guid Parse(std::string_view text);
    static std::optional<Guid> TryParse(std::string_view text);
    /// A random GUID, or the next one from the active `GuidScope`.
    static Guid New();
};

/// Overrides the generator behind `Guid::New` during its lifetime.
class GuidScope {
public:
    explicit GuidScope(std::function<Guid()> source);
    ~GuidScope();
    GuidScope(const GuidScope&) = delete;

private:
    const std::function<Guid()> _source;
    const std::function<Guid()>* _previous;
};

/// The number in the first eight bytes, zeros after it.
Guid AsGuid(std::int64_t number);
/// Parses the text as a GUID; if it is not one, hashes it.
Guid AsGuid(std::string_view text);

namespace GuidExtensions {
/// MD5 of the text as a GUID; the empty GUID for an empty text.
Guid Hash(std::string_view text);
} // namespace GuidExtensions

} // namespace Common

template <> struct std::hash<Common::Guid> {
    std::size_t operator()(const Common::Guid& guid) const noexcept {
        std::uint64_t halves[2];
        __builtin_memcpy(halves, guid.Bytes.data(), 16);
        return halves[0] ^ (halves[1] * 0x9E3779B97F4A7C15ull);
    }
};
