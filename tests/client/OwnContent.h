#pragma once
#include "common/data/Files.h"
#include "engine/assets/Content.h"
#include "tests/common/TempFolder.h"

namespace Korvane::Client {

/// The game's content in a folder of its own, which a test may change.
struct OwnContent : TempFolder {
    OwnContent() {
        copy("content", path, std::filesystem::copy_options::recursive);
        Engine::Content::Get().folder = path;
    }
    void Write(const std::string& asset, const std::string& text) const {
        Common::ReplaceFile(path / (asset + ".json"), text);
    }
};

} // namespace Korvane::Client
