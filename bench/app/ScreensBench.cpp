#include "bench/FrameMeter.h"
#include "client/foundation/screens/IUiService.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
namespace {

/// A screen, and the taps that lead to it from the hub.
struct Route {
    UiId screen;
    std::vector<std::string> taps;
};

const Route Routes[] = {
    {UiId::ShopScreen, {"ShopButton"}},
    {UiId::HeroCollectionScreen, {"HeroesButton"}},
    {UiId::HeroScreen, {"HeroesButton", "HeroCard"}},
    {UiId::MasteryDialog, {"HeroesButton", "HeroCard", "MasteryButton"}},
    {UiId::BattlePass, {"PassButton"}},
    {UiId::GachasMainScreen, {"GachaButton"}},
    {UiId::DailyQuestDialog, {"QuestsButton"}},
    {UiId::EventSelectorScreen, {"Events"}},
    {UiId::EventLevelSelectionScreen, {"Events", "GoButton"}},
    {UiId::LeaderboardDialog, {"LeaderboardButton"}},
    {UiId::PlayerProfileDialog, {"ProfileButton"}},
    {UiId::SettingsDialog, {"SettingsButton"}},
    {UiId::ResourceRefillDialog, {"Energy"}},
};

/// The hub of a player to whom everything is open.
struct Hub : GameplayTest {
    Hub() {
        OpenWindow();
        Begin(Sandbox::NewPlayer().Level(20).Finished("meadow_06").Has("energy_campaign", 500));
        Wait(2);
    }
};

/// The first opening of a screen in a run of the game, and then its frames at rest.
void MeasureScreen(benchmark::State& state, const Route& route) {
    Hub game;
    MeasureLongestFrame(state, game, [&] {
        for (const auto& button : route.taps) game.Tap(button), game.Wait(1.5);
    });
    EXPECT_TRUE(GetService<IUiService>().GetById(route.screen)) << "The screen did not open.";
    MeasureIdleFrames(state, game);
}

const bool registered = std::ranges::all_of(Routes, [](const Route& route) {
    return RegisterScenario(std::string(NameOf(route.screen)), [&](auto& state) { MeasureScreen(state, route); });
});

} // namespace

SCENARIO(Hub) {
    Hub game;
    MeasureIdleFrames(state, game);
}

} // namespace Korvane::Client
