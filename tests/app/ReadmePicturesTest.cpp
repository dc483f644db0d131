#include "engine/render/Screen.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"
#include "tests/common/GameDataScope.h"
#include <SDL2/SDL_image.h>

namespace Korvane::Client {

struct ReadmePictures : GameplayTest {
    const GameDataScope gameData;

    void Save(const std::string& name) {
        constexpr int Quality = 70;
        Wait(2);
        auto picture = Screen::Get().Capture();
        auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels().data(), picture.width(), picture.height(),
                                                           32, picture.width() * 4, SDL_PIXELFORMAT_RGB888);
        EXPECT_EQ(IMG_SaveJPG(surface, ("docs/pictures/" + name + ".jpg").c_str(), Quality), 0) << SDL_GetError();
        SDL_FreeSurface(surface);
    }
};

/// Run by docs/make-pictures.
TEST_F(ReadmePictures, DISABLED_AreTaken) {
    SetScreenSize({960, 540});
    Begin(Sandbox::NewPlayer().Level(6).Finished("meadow_06").Owns("Tilly", {.level = 4}).Has("currency_soft", 2450));
    const Navigator navigator{*this};
    Save("hub");
    navigator.Open({UiId::HeroScreen, {"HeroesButton", "HeroCard"}});
    Save("hero");
    navigator.GoHome();
    navigator.Open({UiId::ShopScreen, {"ShopButton", "WickerTab"}});
    Save("shop");
    navigator.GoHome();
    navigator.Open({UiId::BattlePreparation, {"PlayButton", "meadow_05", "Start"}});
    navigator.Tap("Ready");
    WaitFor(UiId::CombatHybrid);
    ASSERT_TRUE(HandPlayer{*this}.WaitForMove());
    Save("battle");
}

} // namespace Korvane::Client
