#include "tests/client/store/ShopTest.h"
#include <fstream>
#include <regex>

namespace Korvane::Client {

struct DailyQuestsTest : ShopTest {
    TempFolder gameData;

    /// Plays on game data in which the seven small quests have a goal of 0.
    void BeginWithAllQuestsDone() {
        const auto folder = gameData.path / "data", file = folder / "configs/DailyQuests.json";
        std::filesystem::copy("sandbox/data", folder, std::filesystem::copy_options::recursive);
        std::ifstream input(file);
        const std::string quests(std::istreambuf_iterator<char>(input), {});
        std::ofstream(file) << std::regex_replace(quests, std::regex(R"("TimesToComplete": [1-3])"),
                                                  R"("TimesToComplete": 0)");
        BeginWith({.dataFolder = folder, .player = NewPlayer().Level(20)});
        Wait(1);
    }
    /// Double-taps the first collect button, and leaves the rewards and any level-up.
    void CollectFirst() {
        DoubleTap("Collect");
        ASSERT_EQ(Topmost(), UiId::RewardsScreen);
        for (int tries = 0; tries < 10 && Topmost() != UiId::DailyQuestDialog; ++tries) {
            Press(Key::Escape);
            Wait(2);
        }
    }
    static bool HasQuestPip() { return In(UiId::MainScreen, "QuestsButton/Pip").active(); }
};

TEST_F(DailyQuestsTest, PayOnceEachAndStartAfreshAtMidnight) {
    BeginWithAllQuestsDone();
    EXPECT_EQ(HudText("QuestsButton/Progress/Count"), "7/7");
    EXPECT_TRUE(HasQuestPip());
    const auto buttons = Has("currency_soft");
    TapAndSettle("QuestsButton");
    EXPECT_FALSE(Sees("CollectAll"));
    for (int quest = 0; quest < 7; ++quest) CollectFirst();
    EXPECT_EQ(Has("currency_soft"), buttons + 800);
    See("CollectAll");
    CollectFirst();
    EXPECT_EQ(Has("currency_soft"), buttons + 1100);
    See("Collected");
    EXPECT_FALSE(HasQuestPip());

    Pass(std::chrono::hours(24));
    EXPECT_FALSE(Sees("Collected"));
    See("Before Breakfast");
}

TEST_F(DailyQuestsTest, FollowWhatThePlayerDoesAndExplainThemselvesWhenHeld) {
    Begin(NewPlayer().Level(10));
    EXPECT_EQ(HudText("QuestsButton/Progress/Count"), "0/7");
    EXPECT_FALSE(HasQuestPip());
    OpenShop("Gifts");
    for (int gift = 0; gift < 3; ++gift) {
        TapOn(Tile("Gifts", gift));
        for (int tries = 0; tries < 5 && Topmost() != UiId::ShopScreen; ++tries) GoBack();
        Pass(std::chrono::minutes(61));
    }
    GoBack();
    EXPECT_EQ(HudText("QuestsButton/Progress/Count"), "1/7");
    EXPECT_TRUE(HasQuestPip());

    TapAndSettle("QuestsButton");
    const vec2 note = TapPoint("Before Breakfast");
    Touch(Touch::Phase::Began, note);
    Wait(0.8);
    EXPECT_FALSE(Sees("Win campaign dungeons."));
    Wait(0.4);
    See("Win campaign dungeons.");
    Picture("quests-fresh");
    Touch(Touch::Phase::Ended, note);
    EXPECT_FALSE(Sees("Win campaign dungeons."));
}

} // namespace Korvane::Client
