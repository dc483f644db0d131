#pragma once
#include <string>

namespace Korvane::Client {
class IVantorService;

/// Opens a link in the browser. One without a host, such as "pages/support", lies below the platform's address.
void OpenLink(const IVantorService& platform, const std::string& link);

} // namespace Korvane::Client
