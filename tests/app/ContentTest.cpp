#include "engine/assets/Content.h"
#include "app/Gallery.h"
#include "client/start/CoreInstaller.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "tools/Register.h"
#include <gtest/gtest.h>

using namespace Engine;

TEST(Content, EveryFileLoads) {
    World world;
    Korvane::RegisterGallery();
    Korvane::Tools::RegisterTools();
    Korvane::Client::RegisterClient();
    auto& content = Content::Get();
    const auto files = content.Files();
    EXPECT_FALSE(files.empty());
    for (const auto& path : files) {
        if (path.find('/') == path.npos) continue; // a plain record, loaded by its consumer
        try {
            content.ReadFile(path);
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    }
}

TEST(Content, EveryShaderCompiles) {
    ErrorLogCapture errors;
    World world;
    Screen::Get().WarmUpShaders();
    for (const auto& error : errors.Take()) ADD_FAILURE() << error;
}
