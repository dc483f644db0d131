#include "tests/client/TempContent.h"
#include "common/data/Files.h"
#include "engine/assets/Content.h"

namespace Korvane::Client {

TempContent::TempContent() {
    copy("content", path, std::filesystem::copy_options::recursive);
    Engine::Content::Get().folder = path;
}

void TempContent::Write(const std::string& asset, const std::string& text) const {
    Common::ReplaceFile(path / (asset + ".json"), text);
}

} // namespace Korvane::Client
