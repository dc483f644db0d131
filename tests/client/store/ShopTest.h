#pragma once
#include "client/heroes/resources/IResourceFacade.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "tests/client/main/HubTest.h"

namespace Korvane::Client {

struct ShopTest : HubTest {
    static std::int64_t Has(const std::string& resourceId) {
        return GetService<IResourceFacade>().Get(resourceId).Amount();
    }
    /// An object of an open screen.
    static SceneObject& In(UiId screen, std::string_view path) { return *ui().GetById(screen)->object().Find(path); }
    static SceneObject& Tile(const std::string& stall, std::size_t index) {
        return In(UiId::ShopScreen, stall + "Stall/Tiles").children()[index];
    }
    static std::string TextIn(const SceneObject& object, std::string_view path) {
        return object.Find(path)->Get<Label>()->text;
    }

    /// Opens the shop from the main screen, and goes to a stall.
    void OpenShop(const std::string& stall) {
        Tap("ShopButton");
        WaitFor(UiId::ShopScreen);
        GoTo(stall);
    }
    void GoTo(const std::string& stall) { TapAndSettle(stall + "Tab"); }

    /// Taps where the object is, without letting the game answer between the taps.
    void TapOn(SceneObject& object, int times = 1) {
        const vec2 position = ScreenCenter(object);
        ASSERT_TRUE(position.x > 0 && position.x < Screen::Get().size().x) << object.name << " is off the screen";
        for (int tap = 0; tap < times; ++tap)
            for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended})
                Input::Get().Report({0, phase, position});
        Wait(0.7);
    }
    void GoBack() {
        Press(Key::Escape);
        Wait(0.7);
    }
    void CloseRewards() {
        ASSERT_EQ(Topmost(), UiId::RewardsScreen);
        GoBack();
    }
    void Pass(TimeSpan span) {
        clock.Advance(span);
        Wait(1.2);
    }
};

} // namespace Korvane::Client
