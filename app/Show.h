#pragma once
#include <string>

namespace Korvane {

/// Shows one template or scene of `content/` alone: in a window, or as a picture in a PNG file.
void Show(const std::string& path, const std::string& picture);

} // namespace Korvane
