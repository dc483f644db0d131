#include "combat_engine/recording/CombatResult.h"
#include "sandbox/GameData.h"
#include "sandbox/NewPlayer.h"
#include "sandbox/rules/dungeons/Battles.h"
#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"

namespace Korvane::Sandbox {
using namespace Combat;

struct Battles : MainThread {
    std::string Resolve(const Hybrid::CombatRecording& recording) {
        return session.Send("POST combat/resolve", ToJson(recording));
    }

    /// The index of the enemy's first action.
    std::ptrdiff_t FindEnemyAction(const Hybrid::CombatRecording& recording) {
        const auto manager = session.client.Combat().CreateCombatManager();
        const auto battle = manager->Initialize(context);
        for (std::ptrdiff_t i = 0;; ++i) {
            manager->EnsureTurnInProcess();
            if (battle->CurrentTurnOrder.CurrentTeam != &battle->Players) return i;
            manager->Execute(recording.Actions.at(std::size_t(i)));
        }
    }

    LocalGateway gateway{{.seed = 1}};
    Session session{gateway};
    const Guid team = session.client.PlayerTeam().Get().front()->Id;
    const CombatContext context = session.client.Combat().Start({{.DungeonId = "meadow_01"}, team});
};

TEST_F(Battles, TamperedRecordingIsRejected) {
    const auto recorded = session.Play(context);
    const auto index = FindEnemyAction(recorded);
    const std::pair<const char*, std::function<void(Hybrid::CombatRecording&)>> tamperings[] = {
        {"another target",
         [&](auto& tampered) { std::ranges::reverse(*tampered.Actions[index].SelectedCombatantIds); }},
        {"an enemy's action left out",
         [&](auto& tampered) { tampered.Actions.erase(tampered.Actions.begin() + index); }},
        {"an enemy's action doubled",
         [&](auto& tampered) { tampered.Actions.insert(tampered.Actions.begin() + index, tampered.Actions[index]); }},
        {"a card that nobody had", [&](auto& tampered) { tampered.Actions[0].CardId = AsGuid("ace"); }},
        {"the end left out", [&](auto& tampered) { tampered.Actions.pop_back(); }},
    };
    for (const auto& [name, tamper] : tamperings) {
        auto tampered = recorded;
        tamper(tampered);
        EXPECT_EQ(Resolve(tampered), "400 Recorded battle does not match.") << name;
        EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("meadow_01"))) << name;
    }
    EXPECT_THAT(Resolve(recorded), testing::StartsWith("200")); // the real recording still counts
}

TEST_F(Battles, UnknownSignatureIsRejected) {
    const auto recorded = session.Play(context);
    auto unknown = recorded;
    unknown.Signature += "0";
    EXPECT_EQ(Resolve(unknown), "400 Unknown battle.");
}

TEST_F(Battles, RewardsAreGrantedOnce) {
    const auto recorded = session.Play(context);
    const auto won = Resolve(recorded);
    EXPECT_THAT(won, testing::StartsWith("200"));
    EXPECT_THAT(won, testing::HasSubstr(R"("ResourceId":"currency_soft","Amount":610)"));
    EXPECT_EQ(Resolve(recorded), won);
    EXPECT_THAT(session.Send("GET player/resources"),
                testing::HasSubstr(R"("ResourceId":"currency_soft","Amount":610)"));
}

/// The replay uses the team as it was when the battle started.
TEST_F(Battles, TeamChangeDoesNotAffectAStartedBattle) {
    const auto recorded = session.Play(context);
    const auto heroes = session.client.PlayerTeam().GetCombatants(team);
    session.client.PlayerTeam().SetCombatants(team, {heroes[1]->Id});
    EXPECT_THAT(Resolve(recorded), testing::StartsWith("200"));
}

TEST_F(Battles, StartDropsTheOpenBattle) {
    const auto first = session.Play(context);
    const auto second = session.Play(session.client.Combat().Start({{.DungeonId = "meadow_01"}, team}));
    EXPECT_EQ(Resolve(first), "400 Unknown battle.");
    EXPECT_THAT(Resolve(second), testing::StartsWith("200"));
}

TEST_F(Battles, OnlyTheLastFiveResultsAreKept) {
    const auto start = [&] { return session.client.Combat().Start({{.DungeonId = "tutorial"}, team}); };
    const auto oldest = session.Play(context);
    const auto result = Resolve(oldest);
    for (int i = 0; i < 4; ++i) Resolve(session.Play(start()));
    const auto sixth = session.Play(start());
    EXPECT_EQ(Resolve(oldest), result);
    Resolve(sixth);
    start();
    EXPECT_EQ(Resolve(oldest), "400 Unknown battle.");
}

TEST(Victories, KeepTheMostStars) {
    const auto data = LoadGameData("sandbox/data", {"tests/data"});
    auto player = NewPlayer().Create(*data, 1);
    for (const auto& [stars, gained] : {std::pair(2, 2), {3, 1}, {1, 0}}) {
        const auto battle = StartBattle(player, {{.DungeonId = "meadow_01"}, player.Teams.front().Id});
        EXPECT_EQ(ResolveBattle(player, *battle.Signature, stars).RatingDelta, gained) << stars;
    }
    EXPECT_EQ(player.Nodes.at("meadow_01").Rating, 3);
}

} // namespace Korvane::Sandbox
