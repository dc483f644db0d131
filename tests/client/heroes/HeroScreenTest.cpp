#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/screen/HeroScreenTags.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/services/progression/Ascension.h"
#include "client/services/progression/LevelingUp.h"
#include "client/services/progression/Promotion.h"
#include "client/services/progression/Unlocking.h"
#include "client/widgets/messages/TextMessage.h"
#include "engine/animation/animator/Animator.h"
#include "engine/stage/Light.h"
#include "engine/stage/ParticleSystem.h"
#include "tests/client/heroes/HeroScreensTest.h"
#include <boost/algorithm/string/replace.hpp>
#include <gmock/gmock.h>
#include <ranges>
#include <regex>

namespace Korvane::Client {
using testing::ElementsAre;
using testing::HasSubstr;

struct HeroScreenTest : HeroScreensTest {
    static SceneObject& OnScreen(const std::string& path) { return In(UiId::HeroScreen, path); }
    static PhotoStudioCharacterViewPresenter& Presenter() {
        return *OnScreen("HeroPicture").Get<PhotoStudioCharacterViewPresenter>();
    }
    static SceneObject& Studio() { return Presenter().View().PhotoStudio()->object(); }
    static std::string Animation() { return Presenter().CharacterView()->Animator().state(); }
    static std::size_t Particles(const std::string& name) {
        const auto system = Studio().Find("LevelUpEffect")->Find(name)->Get<ParticleSystem>();
        return system->running() ? system->Particles().size() : 0;
    }
    static std::string StepPath(const std::string& hero, const std::string& step) {
        return "player/combatants/" + Combatant(hero).Id.ToString() + "/" + step;
    }
    void BeginWithReplies(const char* path, std::function<std::string(const std::string&)> rewrite) {
        gateway.emplace(Sandbox::GatewayOptions{.seed = 1, .player = ReadyForBram()});
        gateway->Rewrite(path, std::move(rewrite));
        Start(data, *gateway);
        EnterHub();
    }
    /// The taps come before the next frame, and so before any answer.
    static void TapTwiceAtOnce(const std::string& button) {
        auto& object = OnTop(button);
        Submit(object);
        Submit(object);
    }
    static std::vector<std::string> Labels(const std::string& parent, const std::string& name) {
        std::vector<std::string> texts;
        for (const auto& child : OnTop(parent).children()) texts.push_back(child.Find(name)->Get<Label>()->text);
        return texts;
    }
};

TEST_F(HeroScreenTest, LevelUpPaysOnceAndEverythingFollows) {
    Begin(NewPlayer().Level(2));
    OpenHero("Bram");
    EXPECT_EQ(TextOf("PowerTag/Text"), "190");
    TapAndWait("InfoButton");
    EXPECT_FALSE(Sees("Description")); // the hero has none
    EXPECT_THAT(Labels("Stats", "Value"), ElementsAre("900", "60", "40", "5%", "85", "0"));
    TapAndWait("Close");

    TapTwiceAtOnce("LevelUpButton");
    EXPECT_FALSE(IsEnabled("BackButton") || IsEnabled("HomeButton"));
    Wait(0.5);
    EXPECT_TRUE(IsEnabled("BackButton") && IsEnabled("HomeButton"));
    EXPECT_EQ(Animation(), "LevelUp");
    EXPECT_THAT(Labels("Counters", "Amount"), ElementsAre("420", "8"));
    EXPECT_EQ(TextOf("Level"), "Level 2");
    EXPECT_EQ(TextOf("SoftCurrencyCost/Amount"), "95");
    EXPECT_EQ(TextOf("PowerTag/Text"), "218");
    EXPECT_EQ(Card("Bram").Find("PowerText")->Get<Label>()->text, "218");
    TapAndWait("InfoButton");
    EXPECT_EQ(TextOf("Health/Value"), "1 035");
    TapAndWait("Close");

    TapAndWait("LevelUpButton");
    See("Increase player level to continue leveling up this character!");
    EXPECT_EQ(CountRequests("GET " + StepPath("Bram", "levelup")), 1);
}

TEST_F(HeroScreenTest, UnknownAbilitiesOnlyLackTheirCards) {
    BeginWithReplies("abilities", [](auto) { return "[]"; });
    OpenHero("Bram");
    Tap("Slot1");
    TapAndWait("PromoteButton", 1);
    EXPECT_EQ(Combatant("Bram").Stars, 2);
}

TEST_F(HeroScreenTest, HeroWhoCannotBeShownLeavesNothingToTap) {
    BeginWithReplies("characters", [](const std::string& body) { // each lists an ability twice
        return std::regex_replace(body, std::regex(R"("ActiveAbilityIds":\[("[^"]*"))"), "$&,$1");
    });
    OpenCollection();
    for (const auto* hero : {"Bram", "Tilly"}) {
        TapAt(ScreenCenter(Card(hero)));
        Wait(1);
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("have the same ability")));
        for (const auto* control : {"InfoButton", "MasteryButton", "PromoteButton", "Slot1"})
            if (Sees(control)) TapAndWait(control);
        EXPECT_EQ(Topmost(), UiId::HeroScreen) << hero;
        TapAndWait("BackButton");
    }
}

TEST_F(HeroScreenTest, LevelThatDoesNotExistKeepsNobodyOnTheScreen) {
    BeginWithReplies("player/combatants/*/levelup", [](const std::string& body) {
        return std::regex_replace(body, std::regex(R"("Level":2)"), R"("Level":-1)");
    });
    OpenHero("Bram");
    for (int tap = 0; tap < 2; ++tap) TapAndWait("LevelUpButton");
    EXPECT_THAT(failures.Take(), testing::Contains(HasSubstr("There is no hero level 0")));
    TapAndWait("BackButton");
    EXPECT_EQ(Topmost(), UiId::HeroCollectionScreen);
}

TEST_F(HeroScreenTest, StepsThatCannotBePaidSendNothing) {
    Begin(ReadyForBram().Has("item_xp_potion", 1).Has("token_bram", 14).Has("ascension_catalyst", 0));
    OpenHero("Bram");
    const auto requests = gateway->Requests().size();
    TapAndWait("LevelUpButton");
    See("Not enough resources!");
    EXPECT_FALSE(IsEnabled("PromoteButton"));
    TapAndWait("MasteryButton");
    EXPECT_THAT(Labels("Costs", "Amount"), ElementsAre("4/4", "3/3", "3/3", "<color=#FF5F5AFF>0</color>/1"));
    TapAndWait("RankUpButton");
    See("Not enough mastery resources to rank up");
    for (const auto& request : gateway->Requests() | std::views::drop(requests))
        EXPECT_THAT(request, Not(HasSubstr("combatants")));
}

using MasteryTest = ServicesTest;

TEST_F(MasteryTest, NeedsEachOfItsMaterials) {
    const Sandbox::LocalGateway gateway{{.player = HeroScreensTest::ReadyForBram()}};
    Game game(data, gateway);
    const auto& ascension = GetService<ICharacterService>().Ascension();
    const auto bram = Game::Hero("Bram");
    for (const auto& material : ascension.GetNextMaterials(*bram)) {
        EXPECT_TRUE(ascension.CanAscend(*bram));
        game.Give(material.ResourceId, -1);
        EXPECT_FALSE(ascension.CanAscend(*bram)) << material.ResourceId;
        game.Give(material.ResourceId, 1);
    }
}

TEST_F(HeroScreenTest, CocoaBoughtOnTheScreenEnablesTheLevelUp) {
    Begin(NewPlayer().Level(2).Has("item_xp_potion", 1));
    OpenHero("Bram");
    const auto sprite = [] { return OnScreen("LevelUpButton").Get<Image>()->sprite; };
    const auto disabled = sprite();
    TapAndWait("Potions");
    TapAndWait("Buy", 1.5);
    EXPECT_NE(sprite(), disabled);
    TapAndWait("LevelUpButton");
    See("Level 2");
}

TEST_F(HeroScreenTest, PromotionPaysOnceAndPlaysBothHalves) {
    Begin(ReadyForBram().Has("token_bram", 45));
    OpenHero("Bram");
    EXPECT_EQ(TextOf("TokenBar/Text"), "45/15");
    TapTwiceAtOnce("PromoteButton");
    EXPECT_FALSE(IsEnabled("BackButton"));
    Wait(0.3);
    EXPECT_EQ(Combatant("Bram").Stars, 2);
    EXPECT_EQ(TextOf("TokenBar/Text"), "30/25");
    EXPECT_GT(OnTop("Star2").scale.x, 1.2f);
    EXPECT_GT(Particles("Motes"), 0u);
    WaitUntil("the star bursts", [] { return Particles("Burst") > 10; }, 3);
    EXPECT_TRUE(IsEnabled("BackButton"));
}

TEST_F(HeroScreenTest, MasteryPaysOnceAndIsCelebratedWhenTheHeroIsBack) {
    Begin(ReadyForBram());
    OpenHero("Bram");
    TapAndWait("MasteryButton");
    EXPECT_THAT(Labels("Stats", "Value"),
                ElementsAre("60", "0 <color=#23742FFF>+200</color>", "40", "0", "900", "0", "5", "0"));
    Tap("InformationButton");
    EXPECT_TRUE(Sees("InformationPage") && !Sees("Lv.1"));
    Press(Key::Escape);
    See("Lv.2");

    TapTwiceAtOnce("RankUpButton");
    WaitUntil("the room dims", [] { return OnScreen("Dimmer").alpha > 0; }, 2);
    Wait(0.3);
    EXPECT_FALSE(IsOpen(UiId::MasteryDialog));
    EXPECT_EQ(Animation(), "LevelUp");
    EXPECT_EQ(Combatant("Bram").AscensionTier, 2);
    EXPECT_EQ(CountRequests("GET " + StepPath("Bram", "ascend")), 1);
    EXPECT_EQ(Has("ascension_color_blue") + Has("ascension_catalyst"), 0);

    // Covered in the middle of the timeline, the screen comes back as it was.
    auto& cover = ui().CreateAndShow(UiId::ShopScreen);
    Wait(0.5);
    cover.Close();
    Wait(0.7);
    EXPECT_EQ(OnScreen("Dimmer").alpha + OnScreen("ThreadFront").alpha, 0);
    EXPECT_EQ(OnScreen("Panels").alpha, 1);
    TapAndWait("MasteryButton");
    See("Lv.3");
}

TEST_F(HeroScreenTest, LateAnswerLeavesTheNextHeroAlone) {
    Begin(ReadyForBram());
    for (const auto* button : {"LevelUpButton", "PromoteButton", "RankUpButton"}) {
        OpenHero("Bram");
        const bool isInDialog = button == std::string("RankUpButton");
        if (isInDialog) TapAndWait("MasteryButton");
        Submit(OnTop(button));
        while (IsOpen(UiId::HeroScreen)) ui().Pop(); // the back key, before the answer
        Submit(Card("Fenna"));
        Submit(OnTop(isInDialog ? "MasteryButton" : button));
        if (button == std::string("LevelUpButton")) EXPECT_TRUE(IsEnabled("BackButton"));
        Wait(0.7);
        EXPECT_EQ(Animation(), "Idle") << button;
        EXPECT_EQ(IsOpen(UiId::MasteryDialog), isInDialog);
        EXPECT_EQ(OnScreen("Level").Get<Label>()->text, "Level 1");
        while (IsOpen(UiId::HeroScreen)) ui().Pop();
        Wait(0.7);
    }
    const auto progress = [](const PlayerCombatant& hero) {
        return std::tuple(hero.Level, hero.Stars, hero.AscensionTier);
    };
    EXPECT_EQ(progress(Combatant("Bram")), std::tuple(2, 2, 2));
    EXPECT_EQ(progress(Combatant("Fenna")), std::tuple(1, 1, 1));
}

TEST_F(HeroScreenTest, SameHeroReopenedDuringAPromotionPaysOnceAndCatchesUp) {
    Begin(ReadyForBram());
    OpenHero("Bram");
    Submit(OnTop("PromoteButton"));
    ui().Pop();
    Submit(Card("Bram"));
    Submit(OnTop("PromoteButton"));
    Wait(1);
    EXPECT_EQ(CountRequests("GET " + StepPath("Bram", "starup")), 1);
    EXPECT_EQ(TextOf("TokenBar/Text"), "0/25");
}

struct HeroStepFailureTest : HeroScreenTest, testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(, HeroStepFailureTest, testing::Values("LevelUpButton", "PromoteButton", "RankUpButton"));

TEST_P(HeroStepFailureTest, NothingChangesWhenTheGatewayIsGone) {
    Begin(ReadyForBram());
    OpenHero("Bram");
    if (!Sees(GetParam())) TapAndWait("MasteryButton");
    const auto before = Hero("Bram")->PlayerCombatant.Value();
    gateway->Stop();
    Tap(GetParam());
    WaitFor(UiId::ConnectionError);
    EXPECT_FALSE(failures.Take().empty());
    EXPECT_EQ(Hero("Bram")->PlayerCombatant.Value(), before);
    EXPECT_THAT((std::array{Has("currency_soft"), Has("token_bram"), Has("ascension_catalyst")}),
                ElementsAre(500, 15, 1));
    EXPECT_EQ(Animation(), "Idle");
}

TEST_F(HeroScreenTest, AnswerWithoutACombatantKeepsTheHeroAndCelebratesNothing) {
    Begin(ReadyForBram().Has("token_drubb", 20));
    const auto withoutCombatant = [](const std::string& body) {
        return boost::replace_all_copy(body, "\"Combatant\"", "\"Other\"");
    };
    for (const auto& path : {StepPath("Bram", "starup"), StepPath("Bram", "ascend"),
                             "characters/" + AsGuid("Drubb").ToString() + "/unlock"})
        gateway->Rewrite(path, withoutCombatant);
    OpenHero("Bram");
    TapAndWait("PromoteButton", 0.4);
    EXPECT_EQ(Particles("Motes"), 0u);
    TapAndWait("MasteryButton");
    TapAndWait("RankUpButton");
    EXPECT_TRUE(IsOpen(UiId::MasteryDialog) && IsEnabled("Close"));
    Await(GetService<ICharacterService>().Unlocking().Unlock(Hero("Drubb")));
    EXPECT_THAT(failures.Take(),
                ElementsAre("Promotion failed on server.", "Ascension failed on server.", "Unlock failed on server."));
    EXPECT_TRUE(Hero("Bram")->IsUnlocked());
    EXPECT_EQ(Has("token_drubb"), 20);
}

TEST_F(HeroScreenTest, StepsThatDoNotApplyToTheHeroSendNothing) {
    Begin(NewPlayer().Level(2).Has("token_bram", 99));
    const auto requests = gateway->Requests().size();
    const auto& characters = GetService<ICharacterService>();
    Await(characters.LevelingUp().LevelUp(Hero("Drubb")));
    Await(characters.Unlocking().Unlock(Hero("Bram")));
    EXPECT_EQ(gateway->Requests().size(), requests);
}

TEST_F(HeroScreenTest, LockedAndFinishedHeroesOfferNoSteps) {
    Begin(NewPlayer().Has("token_tilly", 12).Owns("Liss", {.level = 30, .tier = 6, .stars = 7}));
    OpenHero("Tilly");
    EXPECT_EQ(TextOf("TokenBar/Text"), "12/40");
    EXPECT_FALSE(Sees("LevelUpPanel") || Sees("MasteryButton") || IsEnabled("InfoButton") ||
                 IsEnabled("PromoteButton"));
    EXPECT_EQ(OnTop("PowerTag").scale.x, 0);
    EXPECT_EQ(OnTop("RaceTag").scale.x, 1);
    EXPECT_EQ(Presenter().CharacterView()->CharacterColor(), CharacterColor::Red);
    TapAndWait("BackButton");

    OpenHero("Liss");
    See("Max Level 30");
    EXPECT_FALSE(Sees("LevelUpButton") || Sees("MasteryButton") || IsEnabled("PromoteButton"));
    EXPECT_EQ(TextOf("TokenBar/Text"), "MAX");
    const auto beyondTheTable = std::make_shared<PlayerCombatant>(Combatant("Liss"));
    beyondTheTable->Stars = 8;
    Hero("Liss")->PlayerCombatant.Set(beyondTheTable);
    EXPECT_EQ(TextOf("TokenBar/Text"), "MAX");
}

TEST_F(HeroScreenTest, HeldCardIsDescribedAtTheChosenLevel) {
    Begin();
    OpenHero("Bram");
    const auto read = [&](const std::string& target, Touch::Phase end = Touch::Phase::Ended) {
        const vec2 pixel = TapPoint(target);
        Touch(Touch::Phase::Began, pixel);
        const auto description = Find("Description");
        const auto text = description ? description->Get<Label>()->text : "";
        Touch(end, pixel);
        EXPECT_FALSE(Sees("Description")) << target;
        return text;
    };
    const auto bronze = read("Slot2", Touch::Phase::Canceled), ultimate = read("Slot4");
    UseMouse();
    Tap("Gold");
    EXPECT_THAT(read("Slot2"), testing::AllOf(HasSubstr("30% of Health"), testing::Ne(bronze)));
    EXPECT_EQ(read("Slot4"), ultimate);
    const vec2 card = TapPoint("Slot2");
    Touch(Touch::Phase::Began, card);
    See("Stand Behind Me");
    Touch(Touch::Phase::Ended, card);
    EXPECT_EQ(read("ColorCard"), "The color of the character: Blue");
    EXPECT_TRUE(OnTop("Slot3/Level3").active() && OnTop("Slot4/Ultimate").active());
    EXPECT_NEAR(ScreenCenter(OnTop("Marker")).x, ScreenCenter(OnTop("Gold")).x, 1);
}

TEST_F(HeroScreenTest, RepeatedShowsLeaveOneDollFourCardsAndWorkingButtons) {
    Begin();
    OpenHero("Bram");
    for (int round = 0; round < 5; ++round)
        for (const auto* button : {"InfoButton", "MasteryButton"}) TapAndWait(button), TapAndWait("Close");
    auto& cover = ui().CreateAndShow(UiId::ShopScreen);
    Wait(0.5);
    cover.Close();
    Wait(1);
    EXPECT_EQ(Studio().GetAllInChildren<CharacterView>(true).size(), 1u);
    EXPECT_EQ(OnTop("CardPanel").GetAllInChildren<CardView>(true).size(), 4u);
    EXPECT_NEAR(OnTop("PowerTag").position.x, -326, 9);
    TapAndWait("LevelUpButton");
    EXPECT_EQ(world.FindAll<TextMessage>(false).size(), 1u);
    for (const auto* button : {"InfoButton", "MasteryButton"}) TapAndWait(button), TapAndWait("Close");
    TapAndWait("BackButton");
    EXPECT_FALSE(IsOpen(UiId::HeroScreen));
    EXPECT_TRUE(world.FindAll<PhotoStudio>(false).empty());
}

TEST_F(HeroScreenTest, WorksWithoutItsModel) {
    Begin(NewPlayer().Level(2));
    OpenCollection();
    auto& blueprint = const_cast<Character&>(*Hero("Bram")->Blueprint);
    Submit(Card("Bram"));
    Wait(1);
    blueprint.AssetId = "Nobody"; // the cards are built, so only the model is missing at the next show
    TapAndWait("InfoButton");
    TapAndWait("Close", 1);
    EXPECT_THAT(failures.Take(), testing::Contains(HasSubstr("The hero's model could not be loaded")));
    blueprint.AssetId = "Bram";
    EXPECT_FALSE(Sees("HeroPicture"));
    EXPECT_EQ(OnTop("RaceTag").Get<HeroScreenTagItem>()->Origin.x, 270);
    TapAndWait("LevelUpButton");
    See("Level 2");
}

TEST_F(HeroScreenTest, HeroCanBePokedAndSpunAndSparksInTheHerosColor) {
    Begin(NewPlayer().Level(2));
    for (const std::string name : {"Bram", "Fenna"}) {
        OpenHero(name);
        Tap("HeroPicture", 0.03);
        EXPECT_EQ(Animation(), "Touch");
        for (int tap = 0; tap < 5; ++tap) Tap("HeroPicture", 0.03);
        Wait(0.3);
        EXPECT_EQ(Animation(), "Bounce");
        Wait(3);
        for (int swipes = 0; Animation() != "Dizzy" && swipes < 20; ++swipes)
            DragFrom(TapPoint("HeroPicture") - vec2(300, 0), {800, 0}, 0.4);
        EXPECT_EQ(Animation(), "Dizzy");
        WaitUntil("the hero recovers", [] { return Animation() == "Idle"; }, 6);
        Wait(2);
        EXPECT_NEAR(std::remainder(Presenter().CharacterView()->object().angles.y, 180.f), 0, 0.5);

        TapAndWait("LevelUpButton", 0.5);
        EXPECT_GT(Particles("Sparks"), 10u);
        const auto light = Studio().Find("Ring")->Get<Light>()->color;
        EXPECT_EQ(light.r > light.b, name == "Fenna");
        TapAndWait("BackButton");
    }
}

} // namespace Korvane::Client
