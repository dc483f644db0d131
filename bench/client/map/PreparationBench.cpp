/*
 * Measures the screens around a battle: how they open, how they idle, and whether they leave
 * anything behind when opened many times. The session puts a player in the hub with a dungeon
 * already chosen, and the scenarios show screens directly through the UI service instead of
 * tapping their way there.
 */
#include "bench/FrameMeter.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/presentation/studio/PhotoStudioView.h"
#include "engine/render/Screen.h"
#include "tests/client/map/DungeonUiTest.h"

namespace Korvane::Client {
namespace {

/// A player with a full team and two more heroes, in the hub.
struct Session : DungeonUiTest {
    explicit Session(int windowHeight = 720) {
        OpenWindow(windowHeight);
        Begin(Sandbox::NewPlayer().Owns("Drubb").Owns("Tilly").Owns("Ugmar").Has("energy_campaign", 500));
        // Measure and OpenAndClose show the preparation without naming a dungeon, so the current
        // one has to be set before them.
        GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
        Wait(2);
    }

    // The opening is measured first and the idle frames after it, on the same screen, which stays
    // open.
    void Measure(benchmark::State& state, UiId id, const AnyUiState& uiState = {}, double seconds = 1.5) {
        MeasureOpening(state, *this, [&] { GetService<IUiService>().CreateAndShow(id, uiState); }, seconds);
        MeasureIdleFrames(state, *this);
    }
    void OpenAndClose(UiId id, const AnyUiState& state = {}) {
        // The reference is used again after the wait, so the screen must not be closed by anything
        // else in between.
        auto& screen = GetService<IUiService>().CreateAndShow(id, state);
        Wait(0.3);
        screen.Close();
        Wait(0.3);
    }
    int CountObjects() {
        int objects = 0;
        world.root().Visit([&](SceneObject&) { return ++objects; });
        return objects;
    }
};

RewardsViewState Chest() { return {.Rewards = {{"currency_soft", 9}}, .ShowChest = true}; }

} // namespace

SCENARIO(DungeonInfoDialog) { Session().Measure(state, UiId::DungeonInfoDialog); }
// The chest gets 4 seconds instead of the default 1.5 before the idle frames are measured.
SCENARIO(RewardsScreen) { Session().Measure(state, UiId::RewardsScreen, Chest(), 4); }
SCENARIO(Preparation) { Session().Measure(state, UiId::BattlePreparation); }

SCENARIO(PreparationWithoutStudios) {
    Session game;
    game.Open(UiId::BattlePreparation, "meadow_01");
    // The views exist only once the screen is open, so they are hidden after Open, and the wait
    // keeps that change out of the idle frames.
    for (const auto& view : game.world.FindAll<PhotoStudioView>()) view->Show(false);
    game.Wait(2);
    MeasureIdleFrames(state, game);
}

SCENARIO(FiftyPreparationsAndRewards) {
    Session game(180);
    const auto openBoth = [&] {
        game.OpenAndClose(UiId::BattlePreparation);
        game.OpenAndClose(UiId::RewardsScreen, Chest());
    };
    const auto studios = [&] { return double(game.world.FindAll<PhotoStudio>().size()); };
    // One round before the baseline, so that whatever is created once and kept does not count as
    // growth.
    openBoth();
    const double objectsAtFirst = game.CountObjects(), studiosAtFirst = studios();
    const auto texturesAtFirst = Screen::Get().statistics();
    for (int round = 0; round < 50; ++round) openBoth();
    const auto textures = Screen::Get().statistics();
    Report(state, "more objects", game.CountObjects() - objectsAtFirst, 0);
    Report(state, "more studios", studios() - studiosAtFirst, 0);
    // Converting before subtracting keeps a drop negative even if the counts are unsigned: 38
    // after 40 gives -2, not a huge number.
    Report(state, "more textures", double(textures.textures) - texturesAtFirst.textures, 0);
    Report(state, "more texture bytes", double(textures.textureBytes) - texturesAtFirst.textureBytes, 0);
}

} // namespace Korvane::Client
