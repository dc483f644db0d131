#include "tests/campaign/CampaignPlayer.h"
#include "tests/campaign/Errands.h"
#include <fmt/format.h>
#include <set>

namespace Korvane::Client {

struct CampaignTest : TutorialTest {
    std::set<UiId> opened;

    CampaignTest() {
        runFrame = [this](double seconds) {
            world.Frame(seconds);
            opened.insert(Navigator::Topmost());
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

/// Plays the first island, and all of them where the environment variable CI is set. `--gtest_random_seed`
/// plays with other rolls.
TEST_F(CampaignTest, NewPlayerWinsEveryDungeonWithoutPaying) {
    CampaignPlayer player(*this, GTEST_FLAG_GET(random_seed) + 1);
    ASSERT_FALSE(HasFailure());
    for (const auto& island : player.GetIslands()) {
        const auto report = player.WinIsland(island);
        fmt::print("{}: {} days, {} sittings, {} battles, {} lost, {} automatic\n", island.Name, report.days,
                   report.sittings, report.battles, report.battlesLost, report.automaticBattles);
        EXPECT_LE(report.days, 7) << island.Name;
        EXPECT_LE(report.battlesLost, report.battles / 2) << island.Name;
        if (island.Id != "meadow") continue;
        EXPECT_EQ(report.sittings, 1);
        player.VisitAllScreens();
        if (!std::getenv("CI")) break;
    }
    EXPECT_THAT(FindUnopened(), testing::IsEmpty());

    player.FightAutomatically();
    EXPECT_LT(GetBalance("energy_campaign"), 6);
    player.WaitForNextSitting();
    EXPECT_GE(GetBalance("energy_campaign"), 50);
    player.FightAutomatically(); // the gateway must agree that it has grown back
}

} // namespace Korvane::Client
