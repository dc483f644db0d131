#include "engine/render/Screen.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"
#include "tests/client/combat/BattlefieldTest.h"
#include "tests/client/heroes/HeroScreensTest.h"
#include "tests/common/GameDataScope.h"
#include <SDL2/SDL_image.h>

namespace Korvane::Client {

/// Run by docs/make-pictures.
struct ReadmePictures : HeroScreensTest {
    const GameDataScope gameData;

    static void Save(Texture picture, const std::string& name) {
        constexpr int Quality = 70;
        auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels().data(), picture.width(), picture.height(),
                                                           32, picture.width() * 4, SDL_PIXELFORMAT_RGB888);
        EXPECT_EQ(IMG_SaveJPG(surface, ("docs/pictures/" + name + ".jpg").c_str(), Quality), 0) << SDL_GetError();
        SDL_FreeSurface(surface);
    }
    void Save(const std::string& name) {
        Wait(2);
        Save(Screen::Get().Capture(), name);
    }
    /// Copies a part of the screen.
    static void Copy(const SDL_Rect& from, Texture& to, int x, int y) {
        auto screen = Screen::Get().Capture();
        for (int row = 0; row < from.h; ++row)
            std::ranges::copy(screen.pixels().subspan((from.y + row) * screen.width() + from.x, from.w),
                              to.pixels().subspan((y + row) * to.width() + x).begin());
    }
};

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

/// All cards of all heroes, with what their screens say while each card is held.
TEST_F(ReadmePictures, DISABLED_ShowEachCard) {
    constexpr SDL_Rect Cards{714, 50, 208, 360}, Text{411, 43, 297, 210}, LowerText{411, 173, 297, 210};
    constexpr int Columns = 3, Rows = 4, Width = Cards.w + 2 * Text.w, Height = 2 * Text.h, Gap = 8;
    SetScreenSize({960, 540});
    NewPlayer player;
    for (const auto* hero : BattlefieldTest::Heroes) player.Owns(hero);
    Begin(player);
    Texture page(Columns * (Width + Gap) - Gap, Rows * (Height + Gap) - Gap);
    std::ranges::fill(page.pixels(), 0x1E183C);
    for (int i = 0; i < int(std::size(BattlefieldTest::Heroes)); ++i) {
        const int x = i % Columns * (Width + Gap), y = i / Columns * (Height + Gap);
        OpenHero(BattlefieldTest::Heroes[i]);
        Copy(Cards, page, x, y + (Height - Cards.h) / 2);
        for (int slot = 0; slot < 4; ++slot) {
            const vec2 card = TapPoint("Slot" + std::to_string(slot + 1));
            Touch(Touch::Phase::Began, card);
            Wait(0.1);
            Copy(slot < 2 ? Text : LowerText, page, x + Cards.w + slot % 2 * Text.w, y + slot / 2 * Text.h);
            Touch(Touch::Phase::Ended, card);
        }
        Press(Key::Escape);
        Wait(1);
    }
    Save(std::move(page), "cards");
}

} // namespace Korvane::Client
