#include "engine/input/SystemEvents.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "tests/Player.h"
#include <SDL2/SDL.h>

namespace Engine {
using namespace testing;

/// A window of 120 by 300 pixels, with a picture of 120 by 90 whose upper half is a red button.
struct LetterboxTest : Player {
    SceneObject& canvas = SceneObject::Make("Canvas");
    SceneObject& button = SceneObject::Make("Button", canvas);

    LetterboxTest() {
        canvas.Add<Canvas>();
        button.anchorMin = {0, 0.5f}, button.anchorMax = {1, 3}; // it also reaches beyond the picture
        const auto red = std::make_shared<Sprite>();
        red->layers.emplace_back().top = Color{1, 0, 0, 1};
        auto& image = button.Add<Image>();
        image.sprite = red;
        image.receivesPointer = true;
        Screen::Get().SetMinimumAspectRatio(4 / 3.f);
        SetScreenSize({120, 300});
    }
};

TEST_F(LetterboxTest, PictureStandsBetweenBars) {
    EXPECT_EQ(canvas.size, vec2(1440, 1080));
    const auto picture = Screen::Get().Capture();
    ASSERT_EQ(picture.height(), 300);
    for (const auto& [y, isRed] : {std::pair(50, false), {140, false}, {160, true}, {194, true}, {195, false}})
        EXPECT_EQ(picture.Pixel(60, y).r > 0.9f, isRed) << y;

    SetScreenSize({160, 90});
    EXPECT_EQ(Screen::Get().size(), vec2(160, 90));
}

TEST_F(LetterboxTest, MouseAndFingersFollowThePicture) {
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    int clicks = 0;
    const auto counting = button.Add<Button>().Clicked.Subscribe([&] { ++clicks; });
    const auto send = [&](SDL_Event event) {
        SDL_PushEvent(&event);
        PollSystemEvents(world);
        Frame();
    };
    for (const auto& [fromTop, hits] : {std::pair(90, 0), {120, 2}, {180, 0}}) {
        clicks = 0;
        for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP})
            send({.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = 60, .y = fromTop}});
        for (const Uint32 type : {SDL_FINGERDOWN, SDL_FINGERUP})
            send({.tfinger = {.type = type, .x = 0.5f, .y = fromTop / 300.f}});
        EXPECT_EQ(clicks, hits) << fromTop;
    }
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

} // namespace Engine
