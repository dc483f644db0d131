#pragma once
#include "engine/assets/Content.h"
#include "tests/engine/WorldTest.h"
#include <fstream>

namespace Engine {

/// A world whose content each test writes itself.
struct ContentTest : WorldTest {
    Content& content = Content::Get();
    ContentTest() {
        content.folder = testing::TempDir() + "content";
        std::filesystem::remove_all(content.folder);
    }
    void Write(const std::string& path, const std::string& text) {
        const auto file = content.folder / (path + ".json");
        create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
};

} // namespace Engine
