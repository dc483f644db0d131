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
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    const GameDataScope gameData;

    static Surface NewSurface(int width, int height) {
        return {SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGB888), SDL_FreeSurface};
    }
    /// Copies a part of the screen.
    static void Copy(SDL_Rect from, SDL_Surface& to, SDL_Rect at) {
        auto picture = Screen::Get().Capture();
        const Surface screen(SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels().data(), picture.width(),
                                                                picture.height(), 32, picture.width() * 4,
                                                                SDL_PIXELFORMAT_RGB888),
                             SDL_FreeSurface);
        EXPECT_EQ(SDL_BlitSurface(screen.get(), &from, &to, &at), 0) << SDL_GetError();
    }
    static void SaveJpg(SDL_Surface& picture, const std::string& name) {
        constexpr int Quality = 70;
        EXPECT_EQ(IMG_SaveJPG(&picture, ("docs/pictures/" + name + ".jpg").c_str(), Quality), 0) << SDL_GetError();
    }
    void Save(const std::string& name) {
        Wait(2);
        const auto picture = NewSurface(960, 540);
        Copy({0, 0, 960, 540}, *picture, {});
        SaveJpg(*picture, name);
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
    const auto page = NewSurface(Columns * (Width + Gap) - Gap, Rows * (Height + Gap) - Gap);
    SDL_FillRect(page.get(), nullptr, 0x1E183C);
    for (int i = 0; i < int(std::size(BattlefieldTest::Heroes)); ++i) {
        const int x = i % Columns * (Width + Gap), y = i / Columns * (Height + Gap);
        OpenHero(BattlefieldTest::Heroes[i]);
        Copy(Cards, *page, {x, y + (Height - Cards.h) / 2});
        for (int slot = 0; slot < 4; ++slot) {
            const vec2 card = TapPoint("Slot" + std::to_string(slot + 1));
            Touch(Touch::Phase::Began, card);
            Wait(0.1);
            Copy(slot < 2 ? Text : LowerText, *page, {x + Cards.w + slot % 2 * Text.w, y + slot / 2 * Text.h});
            Touch(Touch::Phase::Ended, card);
        }
        Press(Key::Escape);
        Wait(1);
    }
    SaveJpg(*page, "cards");
}

} // namespace Korvane::Client
