#include "model/player/PlayerNameBuilder.h"
#include <openssl/evp.h>

namespace Korvane::Model {

static constexpr const char* Names[] = {"Wanderer",  "Rambler",  "Pathfinder", "Dreamer",
                                        "Stargazer", "Islander", "Traveller",  "Lantern"};

std::string PlayerNameBuilder::Build(const Common::Guid& profileId) {
    const auto& bytes = profileId.Bytes;
    unsigned char base64[25];
    EVP_EncodeBlock(base64, bytes.data(), int(bytes.size()));
    return std::string(Names[bytes.back() % std::size(Names)]) + "#" + std::string(base64, base64 + 6);
}

} // namespace Korvane::Model
