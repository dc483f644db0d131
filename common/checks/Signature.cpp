#include "common/checks/Signature.h"
#include <array>
#include <fmt/ranges.h>
#include <openssl/crypto.h>
#include <openssl/hmac.h>

namespace Common {

std::string Sign(std::string_view text, std::string_view secret) {
    std::array<unsigned char, 32> signature{};
    HMAC(EVP_sha256(), secret.data(), int(secret.size()), reinterpret_cast<const unsigned char*>(text.data()),
         text.size(), signature.data(), nullptr);
    return fmt::format("{:02x}", fmt::join(signature, ""));
}

bool ConstantTimeEquals(std::string_view a, std::string_view b) {
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

} // namespace Common
