#include "app/Gallery.h"
#include "client/start/CoreInstaller.h"
#include "common/container/Container.h"
#include "engine/assets/Content.h"
#include "engine/audio/SoundEngine.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "tests/Player.h"

namespace Korvane {
using namespace Engine;

struct ControlsPageTest : Player {
    ControlsPageTest() {
        RegisterGallery();
        Client::RegisterClient();
        auto& canvas = SceneObject::Make("Canvas");
        canvas.Add<Canvas>();
        Copy(Content::Get().Template("gallery/Controls"), canvas);
        Wait(0.5);
    }
};

TEST_F(ControlsPageTest, SharedControlsTakeInput) {
    const float before = ScreenCenter(*Find("Mogga")).y;
    Drag("Mogga", {0, 120});
    Wait(1);
    EXPECT_GT(ScreenCenter(*Find("Mogga")).y, before + 50);

    const auto toggle = world.Find<Toggle>();
    const bool wasOn = toggle->on();
    Tap(toggle->object().name);
    EXPECT_NE(toggle->on(), wasOn);
}

TEST_F(ControlsPageTest, DialogsOpenAndClose) {
    for (const auto& [opener, answer] : {std::pair("Pause", "Stay"), {"Pause", "Leave"}, {"Unplug", "Retry"}}) {
        Tap(opener);
        Wait(0.6);
        Tap(answer);
        Wait(0.6);
        EXPECT_FALSE(Sees(answer));
    }
}

struct ShowPageTest : Player {
    ShowPageTest() {
        RegisterGallery();
        Client::RegisterClient();
        auto& services = world.Singleton<Container>();
        Client::InstallCore(services);
        services.SetAsGlobal();
        services.Get<Timekeeper>();
        Copy(Content::Get().Template("gallery/shows/Stage"));
    }
};

TEST_F(ShowPageTest, AbilityIsHeard) {
    const auto isHeard = [] {
        return std::ranges::count(SoundEngine::Get().PlayingNow(), "Ability_Thwack", &SoundEngine::Playing::event) > 0;
    };
    WaitUntil("the blow is heard", isHeard, 5);
}

} // namespace Korvane
