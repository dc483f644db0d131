#include "client/main/leaderboards/LeaderboardService.h"
#include "tests/gateway/Gateway.h"

namespace Korvane::Client {

struct LeaderboardTest : Gateway::Gateway {};

TEST_F(LeaderboardTest, GivesEachContestantANameAndAvatar) {
    const auto ada = AsGuid("Ada"), nobody = AsGuid("nobody");
    const auto entry = [](const Guid& id, int rank) {
        return ToJson(Model::LeaderboardEntry{id, double(rank), 100. - rank});
    };
    const auto profile = [&](const char* name) { return ToJson(Model::PublicPlayerProfile{{ada}, name, 7, "Fenna"}); };
    replies["/leaderboards/leaderboard/window"] = "[" + entry(nobody, 1) + "," + entry(ada, 2) + "]";
    replies["/player/profiles"] = "[" + profile("Ada") + "," + profile("Eve") + "]";

    GlobalLeaderboardService stars(*gateway);
    const auto board = Await(stars.GetLeaderboardAsync(0, 2));
    ASSERT_EQ(board.size(), 2u);
    EXPECT_EQ(board[0].Entry.Rank, 1);
    EXPECT_EQ(board[0].PublicProfile.Id, nobody);
    EXPECT_THAT(board[0].PublicProfile.Name, testing::HasSubstr("#"));
    EXPECT_EQ(board[0].PublicProfile.AvatarResourceId, "Bram");
    EXPECT_EQ(board[1].PublicProfile.Name, "Ada");
    EXPECT_EQ(board[1].PublicProfile.AvatarResourceId, "Fenna");
}

} // namespace Korvane::Client
