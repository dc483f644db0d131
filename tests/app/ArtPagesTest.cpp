#include "app/Show.h"
#include "common/errors/Log.h"
#include "tests/common/TempFolder.h"
#include <gmock/gmock.h>

namespace Korvane {

TEST(ArtPages, RunAndDrawWithoutErrors) {
    const TempFolder folder;
    for (const std::string page : {"CardShaders", "Clips", "Glow", "HeroStudio", "Preview", "Roads", "Studios"}) {
        Common::ErrorLogCapture errors;
        Show({.path = "gallery/" + page, .picture = folder.path / "page.png", .size = {{320, 180}}, .time = 5});
        EXPECT_THAT(errors.Take(), testing::IsEmpty()) << page;
    }
}

TEST(ArtPages, TileIsShownWithoutItsProduct) {
    const TempFolder folder;
    const auto picture = folder.path / "tile.png";
    Show({.path = "resources/Shop/ShopProductOffer", .picture = picture, .size = {{320, 180}}});
    EXPECT_TRUE(exists(picture));
}

} // namespace Korvane
