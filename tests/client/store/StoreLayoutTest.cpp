#include "tests/client/store/ShopTest.h"

namespace Korvane::Client {

/// `Tap` fails for what is covered, and `TapOn` for what is off the screen.
TEST_F(ShopTest, ScreensAreUsableFromNarrowToWide) {
    Begin(NewPlayer().Level(10));
    for (const auto& [shape, size] : {std::pair{"4x3", vec2(768, 576)}, {"21x9", vec2(1344, 576)}}) {
        SetScreenSize(size);
        OpenShop("Wicker");
        TapOn(Tile("Wicker", 5));
        if (Topmost() != UiId::ShopScreen) TapAndSettle("Close");
        Picture(std::string("shop_") + shape);
        TapAndSettle("HomeButton");

        TapAndSettle("PassButton");
        Picture(std::string("battle_pass_") + shape);
        TapAndSettle("Activate");
        EXPECT_EQ(Topmost(), UiId::BattlePassPurchaseDialog);
        TapAndSettle("Close");
        TapAndSettle("BackButton");
        EXPECT_EQ(Topmost(), UiId::MainScreen);
    }
}

} // namespace Korvane::Client
