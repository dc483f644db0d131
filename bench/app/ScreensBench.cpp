#include "bench/FrameMeter.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "client/store/battlepass/hud/StarCounterView.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialApp.h"
#include "tests/client/TutorialPlayer.h"

namespace Korvane::Client {
namespace {

/// The hub of a player to whom everything is open.
struct Hub : GameplayTest {
    Hub() {
        OpenWindow();
        Begin(GetPlayerForRoutes());
        Wait(2);
    }
};

/// The first opening of a screen in a run of the game, and then its frames at rest.
void MeasureScreen(benchmark::State& state, const Route& route) {
    Hub game;
    MeasureLongestFrame(state, game, [&] {
        for (const auto& path : route.taps) Navigator{game}.Tap(path), game.Wait(1);
    });
    EXPECT_EQ(App::Topmost(), route.screen) << "The screen did not open.";
    MeasureIdleFrames(state, game);
}

struct Popup {
    UiId id;
    AnyUiState state = {};
};

/// What no route leads to. The battle's own screens are measured with the battle.
const std::vector<Popup>& GetPopups() {
    using enum UiId;
    static const std::vector<Popup> popups = {
        {MessageDialog, MessageDialogState{.Message = "This event has expired!"}},
        {GenericDialog, GenericDialogUiState{.ButtonsData = {{"Stay", {}}, {"Leave", {}}}}},
        {HelpDialog},
        {GoodbyeMessageDialog},
        {ConnectionError},
        {SpinnerOverlay},
        {ShortSpinnerOverlay},
        {PlayerLevelUp},
        {StarCounterOverlay, StarCounterState{.StarCounter = 3}},
        {DungeonStoryDialog, DungeonStoryDialogState{.MapNodeId = "meadow_12"}},
        {ResetDailyLimitDialog},
    };
    return popups;
}

void MeasurePopup(benchmark::State& state, const Popup& popup) {
    Hub game;
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
    MeasureOpening(state, game, [&] { GetService<IUiService>().CreateAndShow(popup.id, popup.state); }, 0.5);
    EXPECT_EQ(App::Topmost(), popup.id) << "It did not open.";
    MeasureFrames(state, game, [&] { game.Wait(1); });
}

const bool popupsRegistered = std::ranges::all_of(GetPopups(), [](const Popup& popup) {
    return RegisterScenario(std::string(NameOf(popup.id)), [&](auto& state) { MeasurePopup(state, popup); });
});

const bool routesRegistered = std::ranges::all_of(GetRoutes(), [](const Route& route) {
    return RegisterScenario(std::string(NameOf(route.screen)), [&](auto& state) { MeasureScreen(state, route); });
});

} // namespace

/// A new installation, from the accepted terms into the story.
SCENARIO(TutorialOpens) {
    TutorialTest game;
    OpenWindow();
    game.Begin();
    MeasureLongestFrame(state, game, [&] { game.Wait(3); });
    MeasureFrames(state, game, [&] { game.Wait(2); });
}

/// All its scenes and lessons, in real time.
SCENARIO(WholeTutorial) {
    TutorialTest game;
    OpenWindow();
    game.Begin();
    game.Wait(1); // until the terms have closed; the scenario above measures that
    MeasureLongestFrame(state, game, [&] { TutorialPlayer(game).PlayToTheEnd(); });
}

SCENARIO(OfferPromotionDialog) {
    Hub game;
    GetService<StorePopups>().IsEnabled = true;
    MeasureOpening(state, game, [] { GetService<StorePopups>().ShowAsync(false); });
    EXPECT_EQ(App::Topmost(), UiId::OfferPromotionDialog) << "It did not open.";
    MeasureIdleFrames(state, game);
}

SCENARIO(Hub) {
    Hub game;
    MeasureIdleFrames(state, game);
}

} // namespace Korvane::Client
