#include "app/Gallery.h"
#include "client/start/CoreInstaller.h"
#include "tests/Player.h"
#include "engine/render/Screen.h"

using namespace Engine;

namespace {

TEST_F(Player, WinsTheGalleryBattle) {
    Korvane::RegisterGallery();
    Korvane::Client::RegisterClient();
    Screen::Get().SetSize({1280, 720});
    world.LoadScene("Gallery");
    Wait(0.5);
    Picture("gallery");

    Tap("Menu");
    Wait(0.15);
    Picture("gallery-dialog-comes");
    Wait(1);
    Drag("Count", {0, 120});
    Wait(1);
    Picture("gallery-controls");
    Tap("OK");
    Wait(0.5);
    EXPECT_FALSE(Sees("Controls"));

    const char* cards[] = {"Blaze", "Bolt", "Volley", "Frost", "Cut"};
    for (int turn = 0; !Sees("Victory!"); ++turn) {
        ASSERT_LT(turn, 20);
        Tap(cards[turn % 5]);
        Wait(0.4);
        if (turn < 2) Picture("gallery-hit" + std::to_string(turn));
        Wait(1.8);
    }
    Wait(0.5);
    Picture("gallery-victory");
    Tap("Again");
    Wait(1.5);
    See("Troll");
}

TEST_F(Player, OpensTheGalleryDialogs) {
    Korvane::RegisterGallery();
    Korvane::Client::RegisterClient();
    world.LoadScene("Gallery");
    Wait(0.5);
    for (const auto& [opener, answer] : {std::pair("Pause", "Stay"), {"Pause", "Leave"}, {"Unplug", "Retry"}}) {
        Tap(opener);
        Wait(0.6);
        Tap(answer);
        Wait(0.6);
        EXPECT_FALSE(Sees(answer));
    }
}

} // namespace
