#include "common/conversions/Base64.h"
#include <algorithm>
#include <openssl/evp.h>

namespace Common {

std::string EncodeBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                    int(bytes.size()));
    return text;
}

std::string DecodeBase64(std::string_view text) {
    std::string bytes(text.size(), '\0');
    const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                       reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    const int padding = text.ends_with("==") ? 2 : text.ends_with('='); // decoded as zeros
    bytes.resize(std::size_t(std::max(length - padding, 0)));
    return bytes;
}

} // namespace Common
