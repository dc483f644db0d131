#pragma once
#include "tests/common/TempFolder.h"
#include <string>

namespace Korvane::Client {

/// A temporary copy of the game's content, which a test may change.
struct TempContent : TempFolder {
    TempContent();
    void Write(const std::string& asset, const std::string& text) const;
};

} // namespace Korvane::Client
