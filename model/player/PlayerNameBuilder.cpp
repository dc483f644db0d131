#include "model/player/PlayerNameBuilder.h"
#include "common/conversions/Base64.h"

namespace Korvane::Model {

static constexpr const char* Names[] = {"Wanderer",  "Rambler",  "Pathfinder", "Dreamer",
                                        "Stargazer", "Islander", "Traveller",  "Lantern"};

std::string PlayerNameBuilder::Build(const Common::Guid& profileId) {
    const auto& bytes = profileId.Bytes;
    const auto base64 = Common::EncodeBase64({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    return std::string(Names[bytes.back() % std::size(Names)]) + "#" + base64.substr(0, 6);
}

} // namespace Korvane::Model
