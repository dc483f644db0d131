#include "client/foundation/assets/SmoothedDownloadProgress.h"
#include "client/foundation/text/TextFormat.h"
#include "engine/device/Device.h"
#include <cstdint>
#include <fmt/format.h>

namespace Korvane::Client {

std::string FormatDownload(double loaded, double total, int decimals) {
    return fmt::format("({}mb / {}mb)", FormatDecimal(loaded / Megabyte, decimals, Engine::Device::Get().locale),
                       std::int64_t(total / Megabyte));
}

} // namespace Korvane::Client
