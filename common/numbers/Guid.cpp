#include "common/numbers/Guid.h"
#include "common/errors/Errors.h"
#include <atomic>
#include <openssl/evp.h>
#include <random>

namespace Common {

// For each byte of the text form, its index in `Bytes`.
static constexpr int ByteOrder[16] = {3, 2, 1, 0, 5, 4, 7, 6, 8, 9, 10, 11, 12, 13, 14, 15};

std::string Guid::ToString() const {
    static constexpr char HexDigits[] = "0123456789abcdef";
    std::string text;
    text.reserve(36);
    for (int i = 0; i < 16; ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        const auto byte = Bytes[ByteOrder[i]];
        text += HexDigits[byte >> 4];
        text += HexDigits[byte & 15];
    }
    return text;
}

// The value of each character as a hexadecimal digit; 255 for other characters.
static constexpr auto HexValues = [] {
    std::array<std::uint8_t, 256> digits;
    digits.fill(255);
    for (int i = 0; i < 10; ++i) digits['0' + i] = i;
    for (int i = 0; i < 6; ++i) digits['a' + i] = digits['A' + i] = 10 + i;
    return digits;
}();

std::optional<Guid> Guid::TryParse(std::string_view text) {
    if (text.size() > 32 &&
        ((text.front() == '{' && text.back() == '}') || (text.front() == '(' && text.back() == ')')))
        text = text.substr(1, text.size() - 2);
    const bool hyphens = text.size() == 36;
    if (!hyphens && text.size() != 32) return {};
    Guid guid;
    unsigned allDigitBits = 0;
    const char* at = text.data();
    for (int i = 0; i < 16; ++i) {
        if (hyphens && (i == 4 || i == 6 || i == 8 || i == 10) && *at++ != '-') return {};
        const unsigned high = HexValues[std::uint8_t(*at++)], low = HexValues[std::uint8_t(*at++)];
        allDigitBits |= high | low;
        guid.Bytes[ByteOrder[i]] = std::uint8_t(high << 4 | low);
    }
    return allDigitBits < 16 ? std::optional(guid) : std::nullopt;
}

Guid Guid::Parse(std::string_view text) {
    if (const auto guid = TryParse(text)) return *guid;
    throw FormatException("\"" + std::string(text) + "\" is not a GUID.");
}

static std::atomic<const std::function<Guid()>*> source = nullptr;

GuidScope::GuidScope(std::function<Guid()> newSource)
    : _source(std::move(newSource)), _previous(source.exchange(&_source)) {}
GuidScope::~GuidScope() { source = _previous; }

Guid Guid::New() {
    if (const auto* other = source.load()) return (*other)();
    thread_local std::random_device device;
    Guid guid;
    for (int i = 0; i < 16; i += 4) {
        const std::uint32_t draw = device();
        __builtin_memcpy(&guid.Bytes[i], &draw, 4);
    }
    guid.Bytes[7] = (guid.Bytes[7] & 0x0F) | 0x40;
    guid.Bytes[8] = (guid.Bytes[8] & 0x3F) | 0x80;
    return guid;
}

Guid AsGuid(std::int64_t number) {
    Guid guid;
    __builtin_memcpy(guid.Bytes.data(), &number, 8);
    return guid;
}

Guid AsGuid(std::string_view text) {
    const auto guid = Guid::TryParse(text);
    return guid ? *guid : GuidExtensions::Hash(text);
}

Guid GuidExtensions::Hash(std::string_view text) {
    Guid guid;
    static const auto* const md5 = EVP_MD_fetch(nullptr, "MD5", nullptr); // the lookup is slower than the digest
    if (!text.empty()) EVP_Digest(text.data(), text.size(), guid.Bytes.data(), nullptr, md5, nullptr);
    return guid;
}

} // namespace Common
