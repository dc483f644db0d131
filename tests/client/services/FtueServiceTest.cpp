#include "client/services/tutorial/FtueService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/time/NetworkSettings.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/services/roster/ICharacterService.h"
#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/ObjectTagService.h"
#include "common/data/Files.h"
#include "engine/assets/Resources.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;
using enum FtueCondition;
using enum FtueStepBehaviourType;

static FtueStep Step(std::string id, std::vector<FtueStepCondition> conditions,
                     std::initializer_list<FtueStepBehaviourType> behaviours,
                     std::vector<FtueStepCondition> skip = {}) {
    FtueStep step{std::move(id), std::move(skip), std::move(conditions)};
    for (const auto type : behaviours) step.BehaviourList.emplace_back().Type = type;
    return step;
}

/// Restarts the tutorial with the given steps.
static FtueService& StartTutorial(std::vector<FtueStep> steps) {
    Engine::Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = std::move(steps);
    GetService<FtueService>().CreateModel();
    return GetService<FtueService>();
}

struct FtueServiceTest : ServicesTest {};

TEST_F(FtueServiceTest, AdvancesThroughStepsByTheirConditions) {
    const Sandbox::LocalGateway gateway{
        {.player = NewPlayer().Level(5), .featureGates = {{"Shop", FeatureGateState::ComingSoon}}}};
    Game game(data, gateway);
    auto closed = Step("closed", {}, {ForceGoToShop});
    closed.FeatureGate = "Shop";
    auto& tutorial =
        StartTutorial({Step("welcome", {{MinLevel, "5"}}, {PlayerStartDungeon, PlayerFinishDungeon}),
                       Step("known", {}, {Dummy}, {{MinLevel, "3"}}), closed,
                       Step("beginners", {{MaxLevel, "4"}}, {Dummy}), Step("later", {{MinLevel, "6"}}, {Dummy}),
                       Step("battle", {{Location, "FtueHybridCombat"}}, {WaitForCardUse})});
    std::vector<FtueStepBehaviourType> done;
    const auto executed = tutorial.OnExecuteStepBehaviour.Subscribe(
        [&](const FtueStepBehaviour& behaviour, const std::string&) { done.push_back(behaviour.Type); });
    const auto goOn = [&] {
        tutorial.GoToNextStepBehaviour();
        tutorial.TryExecuteBehaviour();
    };
    tutorial.TryExecuteBehaviour();
    goOn();
    goOn(); // skips "known" and "closed"; the player's level is too high for "beginners"
    EXPECT_EQ(done, (std::vector{PlayerStartDungeon, PlayerFinishDungeon}));
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "later");
    tutorial.TryExecuteBehaviour(); // it waits for the player's level
    EXPECT_EQ(done.size(), 2u);
    EXPECT_FALSE(tutorial.IsOnFtueCombat());

    tutorial.GoToNextStepBehaviour();
    EXPECT_TRUE(tutorial.IsOnFtueCombat());
    tutorial.GoToNextStepBehaviour();
    EXPECT_TRUE(tutorial.IsFtueDone());
    EXPECT_FALSE(tutorial.IsFirstTime());
    tutorial.ResetFtue();
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "welcome");
}

TEST_F(FtueServiceTest, FailedBehaviourDoesNotAdvance) {
    const Sandbox::LocalGateway gateway{};
    std::vector steps{Step("collection", {}, {SetTagOnHeroCollectionItem, Dummy}),
                      Step("hero", {{Location, "Main"}}, {ShowHighlight, HideHighlight})};
    auto& choice = steps[0].BehaviourList[0];
    choice.ObjectTag = "Guide";
    Game game(data, gateway);
    choice.Character = Engine::Resources::Load<const FtueCharacter>("Ftue/Characters/Bram");
    auto& tutorial = StartTutorial(steps);
    tutorial.TryExecuteBehaviour(); // no card shows him yet
    EXPECT_THAT(game.failures.Take(), ElementsAre(HasSubstr("could not be found!")));
    EXPECT_EQ(tutorial.GetCurrentStepBehaviour()->Type, SetTagOnHeroCollectionItem);

    auto& card = Engine::SceneObject::Make("Card");
    card.Add<HeroCollectionListItem>().CharacterModel =
        GetService<ICharacterService>().GetByCharacterId(AsGuid("Bram"));
    card.SetActive(false);
    tutorial.TryExecuteBehaviour();
    EXPECT_EQ(&GetObjectByTag("Guide"), &card);
    EXPECT_EQ(tutorial.GetCurrentStepBehaviour()->Type, Dummy);
}

TEST_F(FtueServiceTest, ResumesAtTheCurrentStepAfterARestart) {
    const Sandbox::LocalGateway gateway{};
    std::vector steps{Step("collection", {}, {SetTagOnHeroCollectionItem, Dummy}),
                      Step("hero", {{Location, "Main"}}, {ShowHighlight, HideHighlight})};
    {
        Game game(data, gateway);
        auto& tutorial = StartTutorial(steps);
        tutorial.GoToNextStepBehaviour();
        tutorial.GoToNextStepBehaviour();
        tutorial.GoToNextStepBehaviour();
        EXPECT_EQ(tutorial.GetCurrentStepBehaviour()->Type, HideHighlight);
    }
    Game game(data, gateway);
    auto& tutorial = StartTutorial(steps);
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "hero");
    EXPECT_EQ(tutorial.GetCurrentStepBehaviour()->Type, ShowHighlight); // a step restarts from its first behaviour
}

TEST_F(FtueServiceTest, FollowsThePlayerIntoTheNextScene) {
    const Sandbox::LocalGateway gateway{};
    Game game(data, gateway);
    auto& tutorial = StartTutorial({Step("anywhere", {}, {Dummy}), Step("hall", {{Location, "Main"}}, {Dummy})});
    int executed = 0;
    const auto counting = tutorial.OnExecuteStepBehaviour.Subscribe([&](const auto&, const auto&) { ++executed; });
    const auto overlays = [&] { return game.world.FindAll<FtuePresenter>().size(); };

    tutorial.TryExecuteBehaviour();
    GetService<ISceneService>().LoadScene(SceneNames::Main);
    tutorial.TryExecuteBehaviour(); // its first overlay goes with the old scene
    tutorial.GoToNextStepBehaviour();
    tutorial.TryExecuteBehaviour(); // the main scene isn't loaded yet
    EXPECT_EQ(executed, 2);
    game.Wait(1); // the main scene resumes it
    EXPECT_EQ(overlays(), 1u);
    EXPECT_EQ(executed, 3);
    tutorial.GoToNextStepBehaviour();
    game.Frame();
    EXPECT_TRUE(tutorial.IsFtueDone());
    EXPECT_EQ(overlays(), 0u);
}

struct DialogBehaviour : FtueBehaviourBase {
    DialogBehaviour() : FtueBehaviourBase({TextDialog, SpeechBubble}) {}
    void OnExecute() override {}
    void Confirm() { GoToNextBehaviour(true); }
};

TEST_F(FtueServiceTest, EachBehaviourAdvancesOnlyOnce) {
    const Sandbox::LocalGateway gateway{};
    Game game(data, gateway);
    std::vector steps{Step("welcome", {}, {TextDialog, Dummy, TextDialog})};
    steps[0].BehaviourList[0].FtueStepBehaviourAnalyticsDescription = "greeted";
    steps[0].BehaviourList[2].FtueStepBehaviourAnalyticsDescription = "left";
    auto& tutorial = StartTutorial(steps);
    DialogBehaviour greeting;
    greeting.Execute(*tutorial.GetCurrentStepBehaviour());
    greeting.Confirm();
    greeting.Confirm(); // a second tap
    const auto* waiting = tutorial.GetCurrentStepBehaviour();
    EXPECT_EQ(waiting, &tutorial.GetCurrentStep()->BehaviourList[1]);
    EXPECT_THROW(greeting.Execute(*waiting), ArgumentException);

    tutorial.GoToNextStepBehaviour();
    DialogBehaviour farewell;
    farewell.Execute(*tutorial.GetCurrentStepBehaviour());
    farewell.Confirm();
    EXPECT_TRUE(tutorial.IsFtueDone());

    game.Wait(12); // until analytics are sent
    std::vector<std::string> reported;
    for (const auto& [name, parameters, time] : gateway.AnalyticsEvents())
        if (name == "tutorial_step") reported.push_back(parameters.at("description"));
    EXPECT_THAT(reported, ElementsAre("greeted")) << "nothing follows \"left\"";
}

TEST_F(FtueServiceTest, GoesOnWhenItsProgressCannotBeSaved) {
    const Sandbox::LocalGateway gateway{};
    Game game(data, gateway);
    auto& tutorial =
        StartTutorial({Step("first", {}, {Dummy}), Step("second", {}, {Dummy}), Step("third", {}, {Dummy})});
    const auto file = data.path / FtueStepsCompleted::FileName;
    create_directory(file);
    tutorial.GoToNextStepBehaviour();
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "second");
    EXPECT_THAT(game.failures.Take(), ElementsAre(HasSubstr(FtueStepsCompleted::FileName)));

    remove(file);
    tutorial.GoToNextStepBehaviour();
    EXPECT_THAT(ReadFile(file), Optional(HasSubstr(R"("first","second")")));
}

struct OnlineBehaviour : FtueAsyncBehaviourBase {
    OnlineBehaviour() : FtueAsyncBehaviourBase({Dummy}) {}
    Task<> ExecuteAsync() override {
        if (co_await VerifyInternetConnection()) GoToNextBehaviour();
    }
};

TEST_F(FtueServiceTest, DoesNotAdvanceWithoutAConnection) {
    const Sandbox::LocalGateway gateway{};
    Game game(data, gateway);
    auto& tutorial = StartTutorial({Step("journey", {}, {Dummy, Dummy, Dummy})});
    const auto execute = [&] {
        std::make_shared<OnlineBehaviour>()->Execute(*tutorial.GetCurrentStepBehaviour());
        game.Wait(0.1);
        return tutorial.GetCurrentStepBehaviour() - tutorial.GetCurrentStep()->BehaviourList.data();
    };
    EXPECT_EQ(execute(), 1);
    Engine::Resources::Load<NetworkSettings>("Settings/NetworkSettings")->ProbeUrl = "http://127.0.0.1:1/";
    EXPECT_EQ(execute(), 1);
    EXPECT_TRUE(GetService<IUiService>().GetById(UiId::ConnectionError));
}

TEST_F(FtueServiceTest, ConnectionErrorLocksTheTutorial) {
    const Sandbox::LocalGateway gateway{};
    Game game(data, gateway);
    auto& tutorial = StartTutorial({Step("welcome", {}, {PlayerStartDungeon, PlayerFinishDungeon})});
    int executed = 0;
    const auto subscription =
        tutorial.OnExecuteStepBehaviour.Subscribe([&](const FtueStepBehaviour&, const std::string&) { ++executed; });
    tutorial.TryExecuteBehaviour();
    EXPECT_EQ(executed, 1);

    GetService<IUiService>().CreateAndShow(UiId::ConnectionError);
    tutorial.GoToNextStepBehaviour();
    tutorial.TryExecuteBehaviour();
    EXPECT_EQ(executed, 1);
}

} // namespace Korvane::Client
