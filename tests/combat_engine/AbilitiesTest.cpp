#include "tests/combat_engine/TestBattle.h"

using namespace Korvane::Combat;

struct Case {
    const char* What;
    std::vector<const char*> Lines;
    const char* Then;
};

static void Play(const std::vector<Case>& cases) {
    for (const auto& [what, lines, then] : cases) {
        SCOPED_TRACE(what);
        TestBattle battle;
        for (const auto* line : lines) battle.Do(line);
        EXPECT_EQ(battle.Tell(then), then);
    }
}

TEST(Abilities, Hurt) {
    Play({
        {"what is hit", {"A: hit(SelectedEnemy, 30)"}, "X.Health 70, Y.Health 100"},
        {"no less than nothing", {"A: hit(SelectedEnemy, 130)"}, "X.Health 0"},
    });
}
