#include "client/store/battlepass/hud/StarCounterView.h"
#include "tests/client/store/ShopTest.h"

namespace Korvane::Client {

/// `Tap` fails for what is covered, and `TapOn` for what is off the screen.
TEST_F(ShopTest, ScreensAreUsableFromNarrowToWide) {
    Begin(NewPlayer().Level(10));
    for (const auto& [shape, size] : {std::pair{"4x3", vec2(768, 576)}, {"21x9", vec2(1344, 576)}}) {
        SetScreenSize(size);
        OpenShop("Wicker");
        TapOn(Tile("Wicker", 5));
        if (Topmost() != UiId::ShopScreen) TapAndWait("Close");
        Picture(std::string("shop_") + shape);
        TapAndWait("HomeButton");

        TapAndWait("PassButton");
        Picture(std::string("battle_pass_") + shape);
        TapAndWait("Activate");
        EXPECT_EQ(Topmost(), UiId::BattlePassPurchaseDialog);
        TapAndWait("Close");
        TapAndWait("BackButton");
        EXPECT_EQ(Topmost(), UiId::MainScreen);
    }
}

TEST_F(ShopTest, StarsLandOnThePassButtonInEveryWindowShape) {
    Begin(NewPlayer().Level(10));
    for (const auto size : {vec2(768, 576), vec2(1024, 576), vec2(1344, 576)}) {
        SetScreenSize(size);
        ui().CreateAndShow(UiId::StarCounterOverlay, StarCounterState{.StarCounter = 3});
        Wait(1.85);
        const vec2 button = ScreenCenter(In(UiId::MainScreen, "PassButton"));
        const auto stars = In(UiId::StarCounterOverlay, "Stars").GetAllInChildren<Image>();
        EXPECT_EQ(stars.size(), 3);
        for (const auto& star : stars) EXPECT_LT(glm::distance(ScreenCenter(star->object()), button), 4) << size.x;
        Wait(0.15);
        EXPECT_EQ(Topmost(), UiId::MainScreen);
    }
}

TEST_F(ShopTest, FewOfManyStarsFly) {
    Begin();
    ui().CreateAndShow(UiId::StarCounterOverlay, StarCounterState{.StarCounter = 5000});
    Wait(0.5);
    See("+5000");
    EXPECT_EQ(In(UiId::StarCounterOverlay, "Stars").children().size(), 100);
}

} // namespace Korvane::Client
