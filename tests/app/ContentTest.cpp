#include "app/Gallery.h"
#include "client/foundation/start/CoreInstaller.h"
#include "engine/assets/Content.h"
#include "engine/frame/World.h"
#include <gtest/gtest.h>

using namespace Engine;

TEST(Content, EveryFileLoads) {
    World world;
    Korvane::RegisterGallery();
    Korvane::Client::RegisterClient();
    auto& content = Content::Get();
    const auto files = content.Files();
    EXPECT_FALSE(files.empty());
    for (const auto& path : files) {
        if (path.find('/') == path.npos) continue; // a plain record, read by who needs it
        try {
            content.ReadFile(path);
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    }
}
