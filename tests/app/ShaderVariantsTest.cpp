#include "engine/render/RenderProfile.h"
#include "engine/render/Screen.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"

namespace Korvane::Client {

using ShaderVariantsTest = GameplayTest;

TEST_F(ShaderVariantsTest, MainScreensAreDrawnWithVariantsThatWereWarmedUp) {
    SetScreenSize({960, 540});
    Screen::Get().WarmUpShaders();
    Begin(GetPlayerForRoutes());
    const Navigator navigator{*this};
    const auto draw = [&] { Wait(1), Screen::Get().Capture(); };
    draw();
    navigator.Open({UiId::HeroScreen, {"HeroesButton", "HeroCard"}});
    draw();
    navigator.GoHome();
    navigator.Tap("PlayButton");
    draw();
    navigator.Open({UiId::BattlePreparation, {"meadow_05", "Start"}});
    draw();
    navigator.Tap("Ready");
    WaitFor(UiId::CombatHybrid);
    ASSERT_TRUE(HandPlayer{*this}.WaitForMove());
    draw();
    EXPECT_THAT(RenderProfile::Get().coldVariants, testing::IsEmpty());
}

} // namespace Korvane::Client
