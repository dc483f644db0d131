#include "client/foundation/messages/TemporaryListeners.h"
#include "client/heroes/collection/screen/HeroCollectionScreen.h"
#include "client/heroes/screen/HeroScreen.h"
#include "client/map/preparation/team/HeroTeamSlotView.h"
#include "client/services/resources/IResourceFacade.h"
#include "engine/ui/controls/ScrollView.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/heroes/HeroScreensTest.h"
#include "tests/client/store/StalledReply.h"
#include <gmock/gmock.h>

namespace Korvane::Client {

struct HeroCollectionTest : HeroScreensTest {
    static std::vector<std::string> FirstHeroes(std::size_t count) {
        std::vector<std::string> names;
        for (const auto& card : OnTop("Cards").GetAllInChildren<HeroCollectionListItem>())
            names.push_back(card->CharacterModel->Blueprint->AssetId);
        names.resize(count);
        return names;
    }
    static bool ShowsPip() { return In(UiId::MainScreen, "HeroesButton/Pip").active(); }
};

TEST_F(HeroCollectionTest, SortsOwnedHeroesFirstByPowerOrStars) {
    using testing::ElementsAre;
    Begin(NewPlayer()
              .Owns("Liss", {.level = 20, .stars = 3})
              .Owns("Jory", {.stars = 4})
              .Has("token_hedda", 5)
              .Has("token_drubb", 2));
    OpenCollection();
    EXPECT_EQ(TextOf("HeroCount"), "5<color=#fff>/" + HeroCount());
    EXPECT_EQ(TextOf("HeroName"), "Liss");
    // Among the locked heroes tokens decide, then names from Z to A.
    const auto byPower = ElementsAre("Liss", "Jory", "Mogga", "Bram", "Fenna", "Hedda", "Drubb", "Ugmar", "Tilly");
    EXPECT_THAT(FirstHeroes(9), byPower);
    Tap("SortButton");
    EXPECT_EQ(TextOf("SortButton/Label"), "Stars");
    EXPECT_THAT(FirstHeroes(9),
                ElementsAre("Jory", "Liss", "Mogga", "Bram", "Fenna", "Hedda", "Drubb", "Ugmar", "Tilly"));
    Tap("SortButton");
    EXPECT_EQ(TextOf("SortButton/Label"), "Power");
    EXPECT_THAT(FirstHeroes(9), byPower);
}

TEST_F(HeroCollectionTest, StaysOpaqueBelowTheHeroScreenWhileThatFades) {
    Begin();
    OpenCollection();
    const auto& collection = ui().Current()->object();
    const auto countFadingFrames = [&] {
        int fading = 0;
        for (int frame = 0; frame < 15; ++frame, Frame()) {
            const auto hero = collection.parent()->GetInChildren<HeroScreen>();
            if (!hero || hero->object().alpha == 1) continue;
            EXPECT_TRUE(collection.active() && collection.alpha == 1) << "frame " << frame;
            ++fading;
        }
        return fading;
    };
    Submit(Card("Bram"));
    EXPECT_GT(countFadingFrames(), 2);
    EXPECT_FALSE(collection.active());
    ui().Pop();
    EXPECT_GT(countFadingFrames(), 2);
}

TEST_F(HeroCollectionTest, NarrowListScrollsByDragAndWheel) {
    Begin();
    SetScreenSize({800, 600});
    OpenCollection();
    const auto list = OnTop("List").Get<ScrollView>();
    EXPECT_NEAR(list->positionX(), 0, 0.01);
    DragFrom({600, 250}, {-400, 0});
    Wait(1);
    EXPECT_NEAR(list->positionX(), 1, 0.01);
    EXPECT_FALSE(IsOpen(UiId::HeroScreen));
    Input::Get().mouse.position = {400, 250};
    Input::Get().ReportWheel(1);
    Wait(0.5);
    EXPECT_LT(list->positionX(), 0.8);
}

TEST_F(HeroCollectionTest, ClosedSignalComesOnceHoweverItCloses) {
    Begin();
    int signals = 0;
    const TemporarySignalListener<HeroCollectionClosedSignal> listener(GetService<ISignalBusAdapter>(),
                                                                       [&](auto&) { ++signals; });
    const std::function<void()> exits[] = {[&] { Tap("BackButton"); }, [&] { Tap("HomeButton"); },
                                           [&] { Press(Key::Escape); }, [&] { OpenHero("Bram"), Tap("HomeButton"); }};
    for (int count = 1; const auto& exit : exits) {
        OpenCollection();
        exit();
        Wait(0.5);
        EXPECT_EQ(signals, count++);
        EXPECT_EQ(Topmost(), UiId::MainScreen);
    }
    for (const auto& card : world.FindAll<HeroCollectionListItem>(true)) EXPECT_FALSE(card->object().Find("Hanger"));
}

TEST_F(HeroCollectionTest, SecondTapWhileAHeroOpensIsIgnored) {
    Begin();
    OpenCollection();
    Submit(Card("Bram"));
    Submit(Card("Fenna"));
    Wait(1);
    EXPECT_EQ(TextOf("HeroName"), "Bram Ladle");
    TapAndWait("BackButton");
    EXPECT_FALSE(IsOpen(UiId::HeroScreen));
}

TEST_F(HeroCollectionTest, SlowUnlockKeepsTheScreenOpenForTheCelebration) {
    Begin(NewPlayer().Has("token_drubb", 20));
    OpenCollection();
    const vec2 card = ScreenCenter(Card("Drubb"));
    {
        StalledReply reply(*this, "characters/*/unlock");
        reply.Tap(card);
        reply.WaitForRequest();
        reply.GoBack();
    }
    WaitFor("Drubb Netley");
    EXPECT_TRUE(IsOpen(UiId::HeroCollectionScreen));
}

TEST_F(HeroCollectionTest, TokensFromTheShopRaiseThePipAtOnce) {
    Begin(NewPlayer().Has("token_drubb", 19));
    EXPECT_FALSE(ShowsPip());
    const auto tokens = std::make_shared<PlayerResource>();
    tokens->ResourceId = "token_drubb";
    tokens->Amount = 20;
    GetService<IResourceFacade>().UpdateWithResults({tokens}, AnalyticsEventSource::MerchantShop);
    EXPECT_TRUE(ShowsPip());
}

TEST_F(HeroCollectionTest, WonTokensRaiseThePipAndUnlockDrubbForTheNextBattle) {
    Begin(NewPlayer()
              .Level(20)
              .Finished("meadow_05")
              .Has("token_drubb", 10)
              .Has("token_bram", 99)
              .Owns("Fenna", {.level = 20, .stars = 7})
              .Owns("Bram", {.level = 20}));
    EXPECT_FALSE(ShowsPip());
    Open(UiId::BattlePreparation, "meadow_06");
    Tap("Ready");
    const HandPlayer hand{*this};
    hand.PlayToTheEnd();
    hand.LeaveEndScreens();
    WaitFor(UiId::MainScreen);
    Wait(6);
    ASSERT_EQ(Has("token_drubb"), 20);
    EXPECT_TRUE(ShowsPip());

    OpenHero("Bram"); // the battle's lighting, which the cards ask for, is gone
    TapAndWait("BackButton");
    const vec2 card = ScreenCenter(Card("Drubb"));
    TapAt(card);
    TapAt(card);
    WaitFor("Drubb Netley");
    EXPECT_TRUE(Hero("Drubb")->IsUnlocked());
    EXPECT_EQ(TextOf("HeroCount"), "4<color=#fff>/" + HeroCount());
    TapAt(ScreenCenter(Card("Bram")));
    WaitFor(UiId::HeroScreen);
    Wait(1);
    TapAndWait("BackButton");
    EXPECT_FALSE(Sees("Drubb Netley")); // the celebration ended as its screen was hidden
    EXPECT_EQ(CountRequests("GET characters/" + AsGuid("Drubb").ToString() + "/unlock"), 1);
    TapAndWait("BackButton");
    EXPECT_FALSE(ShowsPip());

    Open(UiId::BattlePreparation, "meadow_07");
    EXPECT_EQ(OnTop("Slots").GetAllInChildren<HeroTeamSlotView>().at(3)->Character(), Hero("Drubb"));
}

} // namespace Korvane::Client
