/*
 * Measures the frames of whole battles, from entering the arena to winning, losing or going back
 * to the hub. A scenario first brings its battle to the moment of interest, then hands the part
 * that counts to a meter as a callback, or leaves the battle standing while idle frames are
 * measured. Work done before the meter is called stays out of the figures, so moving a line across
 * that border changes what a scenario means.
 */
#include "bench/FrameMeter.h"
#include "client/presentation/effects/InstantiatableEffect.h"
#include "client/presentation/post_effects/BloomRenderFeature.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/render/Screen.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/combat/BattlefieldTest.h"
#include "tests/client/combat/classic/ClassicTest.h"

namespace Korvane::Client {
namespace {

// Each letter of the waves string is one enemy and a slash starts the next wave: "b/OAFS" is a
// single enemy followed by four. The window is opened before the battle begins, so entering the
// arena is already drawn.
struct Battlefield : BattlefieldTest {
    explicit Battlefield(const char* waves, int windowHeight = 720) {
        OpenWindow(windowHeight);
        BeginIn({{waves}});
    }
    void EnterWithFourHeroes() {
        Enter("arena0", {"Fenna", "Bram", "Ugmar", "Ismene"});
        WaitForTurn();
    }
    /// Gives each fighter three icons.
    void ShowBuffs() {
        // The combatants are read from the running battle, so this has to follow
        // EnterWithFourHeroes. With four heroes against "OAFS" it shows 8 x 3 = 24 icons.
        for (const auto* combatant : CombatantsOnField(State()))
            for (const auto* id : {"Itch", "Soup", "AttackUp"}) GetPresentation(*combatant).ShowBuff(id, 1);
        Wait(2);
    }
    /// The heaviest ultimate: twelve projectiles with trails and particles.
    void PlayUltimate() {
        const auto isPlaying = [&] { return ViewOf(Hero(0)).Components().TimelineChooser->Director().playing(); };
        Play(Hero(0), "A Hundred Needles");
        // Both waits are needed. Right after Play the director may not have started, and waiting
        // only for it to stop would then return at once.
        WaitUntil("it begins", isPlaying);
        WaitUntil("it ends", std::not_fn(isPlaying));
    }
};

} // namespace

/// From the hub to the first move.
SCENARIO(BattleOpens) {
    Battlefield battle("OAFS");
    MeasureLongestFrame(state, battle, [&] { battle.EnterWithFourHeroes(); });
}

SCENARIO(BattleOfEight) {
    Battlefield battle("OAFS");
    battle.EnterWithFourHeroes();
    battle.ShowBuffs();
    MeasureIdleFrames(state, battle);
    ReportDrawCallBudget(state);
}

SCENARIO(BattleOfEightAt4K) {
    // Apart from the height this is BattleOfEight, so the difference between the two is the price
    // of the pixels: three times the height, nine times the area at the same aspect ratio.
    Battlefield battle("OAFS", 2160);
    battle.EnterWithFourHeroes();
    battle.ShowBuffs();
    MeasureIdleFrames(state, battle);
    ReportDrawCallBudget(state);
}

SCENARIO(BattleOfEightWithoutBloom) {
    Battlefield battle("OAFS");
    battle.EnterWithFourHeroes();
    // FindAll sees only what exists by now, hence the switch comes after entering the arena.
    for (const auto& bloom : battle.world.FindAll<BloomRenderFeature>()) bloom->SetEnabled(false);
    battle.ShowBuffs();
    MeasureIdleFrames(state, battle);
}

/// On four targets. The longest frame is that of the first cast, the averages are those of the second.
SCENARIO(Ultimate) {
    Battlefield battle("OOOO");
    battle.EnterWithFourHeroes();
    Battlefield::SetStat(battle.Hero(0), Stat::Attack, 5);
    const auto effectCount = [&] { return double(battle.world.FindAll<InstantiatableEffect>().size()); };
    MeasureLongestFrame(state, battle, [&] { battle.PlayUltimate(); });
    // Counted after the first cast, so the objects which that cast left behind are not reported as
    // growth. Only what the second adds on top counts, against a budget of 0.
    const double effectsAtFirst = effectCount();
    battle.WaitForTurn();
    // Passes a whole round between the casts, so that the second one starts on a fresh turn of the
    // player.
    battle.EndTurn();
    battle.WaitForTurn();
    MeasureFrames(state, battle, [&] { battle.PlayUltimate(); });
    Report(state, "more effect objects", effectCount() - effectsAtFirst, 0);
}

/// From the last blow of a wave to the first turn against four new enemies.
SCENARIO(RoomChange) {
    Battlefield battle("b/OAFS");
    battle.EnterWithFourHeroes();
    // The first wave is a single enemy. With one point of health left it falls to the next blow,
    // and the change of rooms happens inside the measured part.
    Battlefield::SetStat(battle.Enemy(0), Stat::Health, 1);
    MeasureLongestFrame(state, battle, [&] {
        battle.Play(battle.Hero(1), "Solid Thwack");
        battle.WaitForTurn();
    });
}

/// A short battle played by taps, through the victory screen and its rewards.
SCENARIO(BattleToVictory) {
    Battlefield battle("b");
    battle.EnterWithFourHeroes();
    MeasureLongestFrame(state, battle, [&] {
        const HandPlayer hand{battle};
        hand.PlayToTheEnd();
        hand.LeaveEndScreens();
    });
}

/// From the last turn through the defeat screen.
SCENARIO(BattleToDefeat) {
    Battlefield battle("OOOO");
    battle.EnterWithFourHeroes();
    for (auto& hero : battle.State().Players.Combatants) Battlefield::SetStat(hero, Stat::Health, 1);
    MeasureLongestFrame(state, battle, [&] {
        // The player makes no moves here. Each turn is skipped until WaitForMove returns false,
        // which leaves the fighting to the enemies.
        const HandPlayer hand{battle};
        while (hand.WaitForMove()) battle.Tap("SkipButton");
        battle.Wait(2);
    });
    EXPECT_TRUE(App::IsOpen(UiId::DefeatScreen));
}

SCENARIO(BattleReturnsToHub) {
    Battlefield battle("O");
    battle.EnterWithFourHeroes();
    MeasureLongestFrame(state, battle, [&] { battle.Leave(), battle.Wait(2); });
}

SCENARIO(ClassicBattle) {
    ClassicTest battle;
    OpenWindow();
    battle.BeginIn({{"OAFS"}});
    MeasureLongestFrame(state, battle, [&] {
        battle.EnterClassic({"Bram", "Fenna", "Mogga"}, "arena0");
        battle.WaitForChoice();
    });
    MeasureIdleFrames(state, battle);
}

SCENARIO(DetailsDialog) {
    ClassicTest battle;
    OpenWindow();
    battle.BeginAgainst("M", {"Bram", "Fenna", "Mogga"});
    MeasureLongestFrame(state, battle, [&] { battle.OpenDetails(battle.Hero(0)); });
    // Without the dialog, the idle frames below would be those of the bare battle.
    EXPECT_TRUE(ClassicTest::IsOpen(UiId::DetailsDialog));
    MeasureIdleFrames(state, battle);
}

/// How the textures grow from the first to the last of fifty short battles.
SCENARIO(FiftyBattles) {
    Battlefield battle("O", 72);
    std::vector<double> textures;
    // The vector doubles as the round counter: each round adds exactly one figure, taken after the
    // battle has been left.
    while (textures.size() < 50) {
        battle.Enter("arena0");
        battle.WaitForTurn();
        battle.Play(battle.Hero(1), "Cross Stitch");
        battle.WaitForTurn();
        battle.Leave();
        textures.push_back(Screen::Get().statistics().textures);
    }
    Report(state, "textures after battle 1", textures.front());
    // Index 9 is the tenth battle. A leak of one texture per battle would show as, say, 100, 109
    // and 149 in the three figures, while a cache that fills early levels off.
    Report(state, "textures after battle 10", textures[9]);
    Report(state, "textures after battle 50", textures.back());
}

} // namespace Korvane::Client
