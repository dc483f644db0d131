#include "client/tutorial/FtueService.h"
#include "client/tutorial/Install.h"
#include "engine/assets/Resources.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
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

TEST(TutorialTest, GoesFromStepToStepAndRemembersThem) {
    const TempFolder data;
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Level(5)}};
    Game game(data, gateway);
    Engine::Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = {
        Step("welcome", {{MinLevel, "5"}}, {TextDialog, ShowHighlight}),
        Step("known", {}, {TextDialog}, {{MinLevel, "3"}}), Step("beginners", {{MaxLevel, "4"}}, {SpeechBubble}),
        Step("later", {{MinLevel, "6"}}, {Wait}), Step("battle", {{Location, "FtueHybridCombat"}}, {WaitForCardUse})};

    auto& tutorial = The<FtueService>();
    tutorial.CreateModel();
    std::vector<FtueStepBehaviourType> done;
    const auto executed = tutorial.ExecuteStepBehaviour.Subscribe(
        [&](const FtueStepBehaviour& behaviour, const std::string&) { done.push_back(behaviour.Type); });
    const auto goOn = [&] {
        tutorial.GoToNextStepBehaviour();
        tutorial.TryExecuteBehaviour();
    };
    tutorial.TryExecuteBehaviour();
    goOn();
    goOn(); // passes the known step, and the player has outgrown the one after it
    EXPECT_EQ(done, (std::vector{TextDialog, ShowHighlight}));
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "later");
    tutorial.TryExecuteBehaviour(); // it waits for the player's level
    EXPECT_EQ(done.size(), 2u);
    EXPECT_FALSE(tutorial.IsOnFtueCombat());

    tutorial.CreateModel(); // as after a restart
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "later");
    tutorial.GoToNextStepBehaviour();
    EXPECT_TRUE(tutorial.IsOnFtueCombat());
    tutorial.GoToNextStepBehaviour();
    EXPECT_TRUE(tutorial.IsFtueDone());
    EXPECT_FALSE(tutorial.IsFirstTime());
    tutorial.ResetFtue();
    EXPECT_EQ(tutorial.GetCurrentStep()->Id, "welcome");
}

} // namespace Korvane::Client
