#include "client/services/islands/IslandService.h"
#include "tests/campaign/CampaignPlayer.h"
#include "tests/campaign/Errands.h"
#include <fmt/ranges.h>
#include <set>

namespace Korvane::Client {
using testing::AllOf, testing::Ge, testing::Le;

struct CampaignTest : TutorialTest {
    std::set<UiId> opened;

    CampaignTest() {
        runFrame = [this](double seconds) {
            world.Frame(seconds);
            opened.insert(App::Topmost());
        };
    }
    ~CampaignTest() override {
        if (HasFailure()) Picture("campaign_failure");
    }

    /// The screens and dialogs of the game that the player has not seen.
    std::vector<std::string> FindUnopened() const {
        using enum UiId;
        const std::set unreachable{// The campaign has no Classic battle.
                                   CombatClassic, RoomIndicator, DetailsDialog,
                                   // These need a defeat, an error or the end of the service.
                                   DefeatScreen, MessageDialog, ConnectionError, GoodbyeMessageDialog,
                                   // Nothing opens these.
                                   DefaultUi, AbilityUpgradeDialog, HelpDialog, GachaScreen, EventIslandSelectScreen,
                                   FtueShopScreen};
        std::vector<std::string> names;
        for (const auto id : ValuesOf<UiId>())
            if (!opened.contains(id) && !unreachable.contains(id)) names.emplace_back(NameOf(id));
        return names;
    }
};

/// Plays the first island, and the whole campaign where the environment variable CI is set. `--gtest_random_seed`
/// plays with other rolls.
TEST_F(CampaignTest, NewPlayerWinsEveryDungeonWithoutPaying) {
    CampaignPlayer player(*this, GTEST_FLAG_GET(random_seed) + 1);
    ASSERT_FALSE(HasFailure());
    const bool playsAll = std::getenv("CI");
    const std::map<std::string, std::pair<int, int>> expectedDays{
        {"meadow", {1, 1}}, {"harbour", {2, 3}}, {"toast", {3, 5}}, {"pillow", {6, 8}}};
    for (const auto& each : GetService<IIslandService>().GetCampaignIslands()) {
        const auto island = *each;
        const auto report = player.WinIsland(island);
        fmt::print("{}: won on day {} after {} battles, {} lost\n", island.Name, report.lastDay, report.battles,
                   report.battlesLost);
        EXPECT_LE(report.battlesLost, report.battles / 2) << island.Name;
        if (const auto days = expectedDays.find(island.Id); days != expectedDays.end())
            EXPECT_THAT(report.lastDay, AllOf(Ge(days->second.first), Le(days->second.second))) << island.Name;
        if (!playsAll) break;
    }
    fmt::print("Victories on each day: {}\n", fmt::join(player.Victories(), ", "));
    for (std::size_t day = 1; day + 1 < player.Victories().size(); ++day)
        EXPECT_THAT(player.Victories()[day], AllOf(Ge(9), Le(16))) << "on day " << day + 1;
    player.VisitAllScreens();
    EXPECT_THAT(FindUnopened(), testing::IsEmpty());

    const auto before = Has("energy_campaign");
    player.FightAutomatically();
    const auto left = Has("energy_campaign");
    EXPECT_LT(left, before);
    player.WaitForNextDay();
    EXPECT_GT(Has("energy_campaign"), left);
    player.FightAutomatically(); // the gateway must agree that it has grown back
}

} // namespace Korvane::Client
