#pragma once
#include "engine/assets/Content.h"
#include "tests/common/TempFolder.h"
#include "tests/engine/WorldTest.h"
#include <fstream>

namespace Engine {

/// A world whose content each test writes itself.
struct ContentTest : WorldTest {
    TempFolder own;
    Content& content = Content::Get();
    ContentTest() { content.folder = own.path; }
    void Write(const std::string& path, const std::string& text) {
        const auto file = content.folder / (path + ".json");
        create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
};

} // namespace Engine
