#pragma once
#include "engine/assets/Content.h"
#include "tests/common/TempFolder.h"
#include "tests/engine/WorldTest.h"
#include <fstream>

namespace Engine {

/// A world whose content each test writes itself.
struct ContentTest : WorldTest {
    TempFolder tempFolder;
    Content& content = Content::Get();
    ContentTest() { content.folder = tempFolder.path; }
    void Write(const std::string& path, const std::string& text) {
        const auto file = content.folder / (path + ".json");
        create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
};

} // namespace Engine
