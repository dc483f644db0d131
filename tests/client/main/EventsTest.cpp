#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/main/events/EventService.h"
#include "client/main/leaderboards/EventLeaderboardServices.h"
#include "client/services/islands/IslandService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "model/events/Event.h"
#include "tests/client/PlaySession.h"

namespace Korvane::Client {
using namespace testing;
using std::chrono::days, std::chrono::hours;

using EventsTest = ServicesTest;

TEST_F(EventsTest, EventMovesOnToItsNextInstance) {
    // The socks event runs from each Monday until Friday noon. The test starts on a Friday morning.
    Sandbox::LocalGateway gateway;
    PlaySession game(data, gateway, days(31) + hours(9));
    auto& events = GetService<EventService>();
    auto& board = GetService<EventLeaderboardService>();
    const auto socks = events.GetEventInstance("event_socks");
    const auto score = [&] {
        const auto me = GetService<IPlayerProfileService>().Model().PlayerProfile.Value()->Id;
        for (const auto& [entry, profile] : game.Await(board.GetLeaderboardAsync(0, 51)))
            if (entry.ContestantId == me) return entry.Score;
        return std::optional<double>();
    };
    board.Initialize(socks->Id);
    game.Win("socks_01");
    EXPECT_EQ(score(), 20);
    EXPECT_TRUE(events.IsAvailable(*socks));
    EXPECT_THAT(events.GetEndingSoonEvents(), IsEmpty());
    game.clock.Advance(hours(2));
    EXPECT_THAT(events.GetEndingSoonEvents(), ElementsAre(socks));

    game.clock.Advance(hours(2));
    EXPECT_FALSE(events.IsAvailable(*socks));
    EXPECT_LT(events.GetRemainingTime(*socks), TimeSpan(0));

    const auto enterHub = [&] { // as after a battle
        GetService<ISceneService>().LoadScene(SceneNames::Main);
        game.Wait(3);
    };
    gateway.Fail("events/instances", {.status = 503});
    enterHub();
    EXPECT_THAT(game.failures.Take(), Contains(HasSubstr("The events could not be read")));
    EXPECT_EQ(events.GetEventInstance("event_socks"), socks);
    enterHub();
    EXPECT_THAT(events.GetAllCurrentEventInstances(), ElementsAre(events.GetEventInstance("event_pantry")));
    const auto next = events.GetEventInstance("event_socks");
    EXPECT_EQ(next->Start, DateTime(2030, 2, 4));
    EXPECT_EQ(board.GetCurrentEventInstanceEndDateTime(), next->End);
    EXPECT_EQ(board.GetRewards().size(), 4u);
    EXPECT_EQ(score(), 20); // the last run's until the next one begins

    auto& shared = GetService<MultiplayerLeaderboardService>();
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("socks_01");
    GetService<IIslandService>().CurrentIslandId = "socks";
    shared.Initialize();
    EXPECT_EQ(shared.GetCurrentEventInstanceEndDateTime(), next->End);
    GetService<IIslandService>().CurrentIslandId = "meadow";
    shared.Initialize();
    EXPECT_THROW(shared.GetCurrentEventInstanceEndDateTime(), InvalidOperationException);
    EXPECT_EQ(game.Await(shared.GetCurrentPlayerRank()), 1);

    EXPECT_THAT(events.GetComingSoonEvents(), IsEmpty());
    game.clock.Advance(days(2));
    EXPECT_THAT(events.GetComingSoonEvents(), ElementsAre(next));
    EXPECT_FALSE(events.IsAvailable(*next));
    game.clock.Advance(days(1));
    EXPECT_FALSE(events.IsAvailable(*next)) << "a run that begins becomes current with the next main scene";
    enterHub();
    EXPECT_TRUE(events.IsAvailable(*next));
    EXPECT_EQ(score(), 0);
}

} // namespace Korvane::Client
