#pragma once
#include <array>
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Common {

/// Sixteen bytes. The first three groups of its text are stored with their last byte first.
struct Guid {
    std::array<std::uint8_t, 16> Bytes{};

    auto operator<=>(const Guid&) const = default;
    bool IsEmpty() const { return *this == Guid(); }

    /// 36 characters, lowercase, hyphenated.
    std::string ToString() const;
    /// Takes any case, with or without hyphens, braces or parentheses. Throws a FormatException.
    static Guid Parse(std::string_view text);
    static std::optional<Guid> TryParse(std::string_view text);
    /// A new random one, unless a `GuidScope` says otherwise.
    static Guid New();
};

/// Lets new GUIDs come from another source for as long as it lives.
class GuidScope {
public:
    explicit GuidScope(std::function<Guid()> source);
    ~GuidScope();
    GuidScope(const GuidScope&) = delete;

private:
    const std::function<Guid()> _source;
    const std::function<Guid()>* _before;
};

/// The number in the first eight bytes, zeros after it.
Guid AsGuid(std::int64_t number);
/// The GUID that the text spells, else the text's hash.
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
