#pragma once
#include "client/map/auto_battle/AutoBattleCommands.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/main/HubTest.h"
#include <fstream>

namespace Korvane::Client {

struct ShopTest : HubTest {
    /// An object of an open screen.
    static SceneObject& In(UiId screen, std::string_view path) { return *ui().GetById(screen)->object().Find(path); }
    static SceneObject& Tile(const std::string& stall, std::size_t index) {
        return In(UiId::ShopScreen, stall + "Stall/Tiles").children()[index];
    }
    static std::string TextIn(const SceneObject& object, std::string_view path) {
        return object.Find(path)->Get<Label>()->text;
    }

    static SceneObject& PassReward(int tier, const char* track) {
        return In(UiId::BattlePass, "Tiers").children()[tier + 1].Find(track)->children()[0];
    }
    static bool HasSpinner() { return IsOpen(UiId::ShortSpinnerOverlay) || IsOpen(UiId::SpinnerOverlay); }
    /// The values of some parameters in each analytics event of that name, joined by blanks.
    std::vector<std::string> Reported(const std::string& name, std::initializer_list<const char*> keys) {
        Wait(12); // until analytics are sent
        std::vector<std::string> events;
        for (const auto& event : gateway->AnalyticsEvents()) {
            if (event.Name != name) continue;
            auto& values = events.emplace_back();
            for (const auto* key : keys) values += (values.empty() ? "" : " ") + event.Parameters.at(key);
        }
        return events;
    }

    /// Starts with one more file of game data, whose items override the game's.
    void BeginWithData(const std::string& fileName, const std::string& json, NewPlayer player = {}) {
        const TempFolder extra;
        std::ofstream(extra.path / fileName) << json;
        BeginWith({.extraData = {extra.path}, .player = std::move(player)});
    }

    /// A player who can fight automatic battles.
    static NewPlayer Veteran() { return NewPlayer().Level(10).Finished("meadow_12").Has("energy_campaign", 200); }
    /// Wins three stars in each automatic battle, and closes what follows.
    void WinAutomatically(const std::string& nodeId, int times) {
        const auto battle = Container::Global().GetNew<AutoBattleCommand>()->ExecuteAsync(nodeId, times);
        WaitFor(UiId::RewardsScreen);
        while (Topmost() != UiId::StarCounterOverlay && !battle.done()) {
            Press(Key::Escape);
            Wait(0.4);
        }
        EXPECT_EQ(Topmost(), UiId::StarCounterOverlay);
        Wait(2);
    }
    void WinTwentySevenStars() {
        for (const auto* node : {"meadow_01", "meadow_02", "meadow_03"}) WinAutomatically(node, 3);
    }
    void WinThirtyStars() {
        WinTwentySevenStars();
        WinAutomatically("meadow_04", 1);
    }

    /// Opens the shop from the main screen, and goes to a stall.
    void OpenShop(const std::string& stall) {
        Tap("ShopButton");
        WaitFor("GiftsTab");
        Wait(0.5);
        GoTo(stall);
    }
    void GoTo(const std::string& stall) { TapAndWait(stall + "Tab"); }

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
