#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "tests/client/main/HubTest.h"
#include "tests/client/store/StalledReply.h"

namespace Korvane::Client {
using namespace testing;

struct ProfileTest : HubTest {
    static std::string Text(std::string_view path) { return TextOf(UiId::PlayerProfileDialog, path); }
    static std::vector<std::string> Team() {
        std::vector<std::string> heroes;
        for (const auto& card :
             ui().GetById(UiId::PlayerProfileDialog)->object().GetAllInChildren<HeroCollectionListItem>())
            heroes.push_back(card->CharacterModel->Blueprint->AssetId);
        return heroes;
    }
    void Rename(const std::string& name) {
        TapAndWait("Rename");
        Type(name);
        TapAndWait("Confirm");
    }
};

TEST_F(ProfileTest, ShowsTheTeamAndRenamesBothHeaders) {
    Begin();
    DoubleTap("ProfileButton");
    EXPECT_EQ(CountRequests("GET player/teams"), 2); // one is the start-up's
    EXPECT_EQ(Text("HeroCount/Value"), "3/" + HeroCount());
    EXPECT_EQ(Text("TeamPower/Value"), Text("CollectionPower/Value"));
    EXPECT_THAT(Text("PlayerId"), MatchesRegex("[0-9]+"));

    Rename("Al");
    See("That name is not allowed!");
    TapAndWait("OK");
    Rename("Early Bird");
    EXPECT_EQ(Text("Header/Name"), "Early Bird");
    EXPECT_EQ(HudText("ProfileButton/Name"), "Early Bird");
    EXPECT_THAT(Team(), ElementsAre("Bram", "Fenna", "Mogga")); // filled several times by now

    TapAndWait("Close");
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(ProfileTest, NewNameShowsAlsoIfTheReplyIsLost) {
    Begin();
    TapAndWait("ProfileButton");
    gateway->Rewrite("player/profile/name",
                     [isLost = true](const auto& body) mutable { return std::exchange(isLost, false) ? "" : body; });
    Rename("Early\u3000Bird"); // the gateway keeps it with a narrow space
    EXPECT_EQ(Topmost(), UiId::PlayerProfileDialog);
    EXPECT_EQ(HudText("ProfileButton/Name"), "Early Bird");
}

TEST_F(ProfileTest, NewNameShowsAlsoIfItsDialogWasClosedMeanwhile) {
    Begin();
    TapAndWait("ProfileButton");
    TapAndWait("Rename");
    Tap("TextField");
    Type("Early Bird");
    const vec2 confirm = TapPoint("Confirm");
    {
        StalledReply reply(*this, "player/profile/name");
        reply.Tap(confirm);
        reply.WaitForRequest();
        reply.GoBack();
    }
    Wait(0.5);
    EXPECT_EQ(Topmost(), UiId::PlayerProfileDialog);
    EXPECT_EQ(HudText("ProfileButton/Name"), "Early Bird");
}

TEST_F(ProfileTest, AvatarFollowsTheTeam) {
    Begin();
    const auto avatar = Find("ProfileButton")->Find("Head")->Get<Image>();
    const auto bram = avatar->sprite;
    EXPECT_TRUE(bram);
    const auto team = GetService<TeamService>().GetPlayerTeam();
    Await(GetService<TeamService>().SetCharactersInTeam(team, {team->Characters()[1]}));
    Wait(0.2);
    EXPECT_THAT(avatar->sprite, AllOf(NotNull(), Ne(bram)));
}

TEST_F(ProfileTest, LostGatewayOpensTheConnectionDialog) {
    Begin();
    gateway->Stop();
    TapAndWait("ProfileButton");
    EXPECT_EQ(Topmost(), UiId::ConnectionError);
    EXPECT_THAT(failures.Take(), Contains(HasSubstr("connect")));
}

TEST_F(ProfileTest, OpensAndClosesWhileTheGatewayIsSlow) {
    Begin();
    {
        StalledReply slow(*this, "player/teams");
        slow.Tap(TapPoint("ProfileButton"));
        slow.WaitForRequest();
        slow.Frames(30);
        EXPECT_EQ(Topmost(), UiId::PlayerProfileDialog);
        slow.GoBack();
    }
    Wait(1);
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

using LevelUpTest = HubTest;

TEST_F(LevelUpTest, PlayerCreatedAtALevelStandsAtItsStart) {
    Begin(NewPlayer().Level(3));
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    EXPECT_EQ(HudText("Experience/Text"), "0 / 80 XP");
}

TEST_F(LevelUpTest, EachNewLevelGetsItsDialog) {
    Begin(NewPlayer().Has("collectable_player_xp", 136));
    Wait(3);
    for (const auto* level : {"3", "2"}) {
        ASSERT_EQ(Topmost(), UiId::PlayerLevelUp);
        const auto& dialog = ui().Current()->object();
        EXPECT_EQ(dialog.Find("Level")->Get<Label>()->text, level);
        std::vector<std::string> rewards;
        for (const auto& label : dialog.Find("Rewards")->GetAllInChildren<Label>()) rewards.push_back(label->text);
        EXPECT_THAT(rewards, ElementsAre("200", "5", "5"));
        TapAt(ScreenCenter(*dialog.Find("Ok")));
        Wait(0.5);
    }
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    EXPECT_THAT(Counters(), ElementsAre("61/53", "900", "70"));
    EXPECT_EQ(HudText("ProfileButton/Level"), "3");
    EXPECT_EQ(HudText("Experience/Text"), "0 / 80 XP");
    EXPECT_FALSE(Find("PassButton")->Find("Cover")->active());
    EXPECT_FALSE(Sees("EventsCover"));
    EXPECT_EQ(HudText("QuestsButton/Progress/Count"), "0/7");
    EXPECT_TRUE(Find("LeaderboardButton")->Find("Cover")->active());
}

} // namespace Korvane::Client
