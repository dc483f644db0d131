/*
 * Checks that visiting hero screens again and again leaves nothing behind. A scenario supplies one
 * round as a callback; MeasureGrowth plays it repeatedly and compares counts of scene objects,
 * studios and textures after the first and the last round.
 */
#include "bench/FrameMeter.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "engine/render/Screen.h"
#include "tests/client/heroes/HeroScreensTest.h"

namespace Korvane::Client {
namespace {

struct HeroSession : HeroScreensTest {
    HeroSession() {
        OpenWindow(180);
        Begin();
        Wait(2);
    }

    /// Reports what has accumulated between the end of the first round and the end of the last.
    void MeasureGrowth(benchmark::State& state, int rounds, const std::function<void()>& playRound) {
        const auto count = [&] {
            double objects = 0;
            world.root().Visit([&](SceneObject&) { return ++objects; });
            const auto statistics = Screen::Get().statistics();
            // The order of these four values must match the names in figures below, since both are
            // paired by index.
            return std::array<double, 4>{objects, double(world.FindAll<PhotoStudio>().size()),
                                         double(statistics.textures), double(statistics.textureBytes)};
        };
        // The first round may fill caches and pools, so it is played before the baseline is taken.
        // With rounds = 5, four more follow.
        playRound();
        const auto first = count();
        for (int round = 1; round < rounds; ++round) playRound();
        const auto last = count();
        const std::array figures{"more objects", "more studios", "more textures", "more texture bytes"};
        for (std::size_t i = 0; i < figures.size(); ++i) Report(state, figures[i], last[i] - first[i], 0);
    }
    // Expects the collection on top and returns to it by popping the hero's screen.
    void Visit(SceneObject& card) {
        Submit(card);
        Wait(0.8);
        ui().Pop();
        Wait(0.4);
    }
};

} // namespace

SCENARIO(FiveRoundsThroughAllHeroes) {
    HeroSession game;
    game.MeasureGrowth(state, 5, [&] {
        game.OpenCollection();
        for (auto& card : game.OnTop("Cards").children()) game.Visit(card);
        game.TapAndWait("BackButton");
    });
}

SCENARIO(HundredHeroScreens) {
    HeroSession game;
    // Opened once, outside the rounds, so that only the hero's screen is repeated.
    game.OpenCollection();
    game.MeasureGrowth(state, 100, [&] { game.Visit(game.Card("Bram")); });
}

} // namespace Korvane::Client
