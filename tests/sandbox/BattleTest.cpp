#include "combat_engine/recording/CombatResult.h"
#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"

namespace Korvane::Sandbox {
using namespace Combat;

struct Battles : MainThread {
    std::string Resolve(const Hybrid::CombatRecording& recording) {
        return session.Ask("POST combat/resolve", ToJson(recording));
    }

    /// The place of the first action that the computer took for itself.
    std::ptrdiff_t FindEnemysAction(const Hybrid::CombatRecording& recording) {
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

TEST_F(Battles, CountOnlyAsTheyWereFought) {
    const auto fought = session.Play(context);
    const auto place = FindEnemysAction(fought);
    const std::pair<const char*, std::function<void(Hybrid::CombatRecording&)>> lies[] = {
        {"another target", [&](auto& told) { std::ranges::reverse(*told.Actions[place].SelectedCombatantIds); }},
        {"an enemy's action left out", [&](auto& told) { told.Actions.erase(told.Actions.begin() + place); }},
        {"an enemy's action doubled",
         [&](auto& told) { told.Actions.insert(told.Actions.begin() + place, told.Actions[place]); }},
        {"a card that nobody had", [&](auto& told) { told.Actions[0].CardId = AsGuid("ace"); }},
        {"the end left out", [&](auto& told) { told.Actions.pop_back(); }},
    };
    for (const auto& [name, lie] : lies) {
        auto told = fought;
        lie(told);
        EXPECT_EQ(Resolve(told), "400 Recorded battle does not match.") << name;
        EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("meadow_01"))) << name;
    }
    auto unknown = fought;
    unknown.Signature += "0";
    EXPECT_EQ(Resolve(unknown), "400 Unknown battle.");

    const auto won = Resolve(fought);
    EXPECT_THAT(won, testing::StartsWith("200"));
    EXPECT_THAT(won, testing::HasSubstr(R"("ResourceId":"currency_soft","Amount":610)"));
    EXPECT_EQ(Resolve(fought), won);
    EXPECT_THAT(session.Ask("GET player/resources"),
                testing::HasSubstr(R"("ResourceId":"currency_soft","Amount":610)"));
}

/// A hero that has grown since, or has left the team, fights as it was.
TEST_F(Battles, GoOnWhateverThePlayerDoesMeanwhile) {
    const auto fought = session.Play(context);
    const auto heroes = session.client.PlayerTeam().GetCombatants(team);
    session.client.PlayerTeam().SetCombatants(team, {heroes[1]->Id});
    for (int i = 0; i < 4; ++i) session.client.Combat().Start({{.DungeonId = "meadow_01"}, team});
    EXPECT_THAT(Resolve(fought), testing::StartsWith("200"));
    session.client.Combat().Start({{.DungeonId = "meadow_01"}, team}); // the sixth: too many
    EXPECT_EQ(Resolve(fought), "400 Unknown battle.");
}

} // namespace Korvane::Sandbox
