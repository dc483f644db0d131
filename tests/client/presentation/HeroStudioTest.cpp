#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/presentation/studio/hero/LevelUpEffect.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/assets/Content.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// Bram in the Hero studio, on a screen of his own.
struct HeroStudioTest : GameplayTest {
    Ref<PhotoStudioCharacterViewPresenter> presenter;
    Ref<LevelUpEffect> effect;

    HeroStudioTest() {
        Begin();
        auto& screen = SceneObject::Make("Screen");
        screen.Add<Canvas>([](Canvas& canvas) { canvas.order = 1000; });
        auto& picture = Copy(Content::Get().Template("parts/studio/HeroPicture"), screen);
        picture.name = "Hero";
        presenter = picture.Get<PhotoStudioCharacterViewPresenter>();
        presenter->Initialize(PhotoStudioType::Hero);
        effect = presenter->View().PhotoStudio()->object().GetInChildren<LevelUpEffect>(true);
        Await(presenter->SetAsync("Bram"));
        Wait(0.5);
    }

    CharacterView& hero() const { return *presenter->CharacterView(); }
    std::string State() const { return hero().Animator().state(); }
    float Yaw() const { return std::remainder(hero().object().angles.y, 360.f); }
    std::size_t Particles(const std::string& name) const {
        const auto system = effect->object().Find(name)->Get<ParticleSystem>();
        return system->running() ? system->Particles().size() : 0;
    }
};

TEST_F(HeroStudioTest, TapHopsAndSixQuickTapsBounce) {
    Tap("Hero", 0.5);
    EXPECT_EQ(State(), "Idle");

    Tap("Hero", 0.3); // not everybody is quick
    for (int tap = 0; tap < 4; ++tap) Tap("Hero", 0.03);
    EXPECT_EQ(State(), "Touch");
    EXPECT_EQ(TimesHeard("UI_Hero_Hop"), 1);
    Tap("Hero", 0.03);
    Wait(0.3);
    EXPECT_EQ(State(), "Bounce");
    EXPECT_EQ(TimesHeard("UI_Hero_Bounce"), 1);

    Wait(3);
    Tap("Hero", 0.03);
    EXPECT_EQ(State(), "Idle");
    Wait(1);
    Tap("Hero", 0.03);
    EXPECT_EQ(State(), "Touch");
}

TEST_F(HeroStudioTest, DragSpinsAtALimitedSpeedAndTheHeroComesToRestFlat) {
    const vec2 start = TapPoint("Hero");
    Touch(Touch::Phase::Began, start);
    Touch(Touch::Phase::Moved, start + vec2(300, 0));
    const float firstStep = Yaw();
    EXPECT_THAT(firstStep, testing::AllOf(testing::Ge(-25), testing::Lt(-20)));
    Touch(Touch::Phase::Ended, start + vec2(300, 0));
    Wait(0.3);
    EXPECT_LT(Yaw(), firstStep - 30);
    Wait(3);
    EXPECT_NEAR(std::remainder(Yaw(), 180.f), 0, 0.5);
    EXPECT_EQ(State(), "Idle");
}

TEST_F(HeroStudioTest, HardSpinningMakesHimDizzyUntilHeRecovers) {
    int swipes = 0;
    for (; State() != "Dizzy" && swipes < 20; ++swipes) DragFrom(TapPoint("Hero") - vec2(400, 0), {800, 0}, 0.4);
    EXPECT_THAT(swipes, testing::AllOf(testing::Gt(2), testing::Lt(10)));
    Wait(0.3);
    EXPECT_EQ(TimesHeard("UI_Hero_Dizzy"), 1);
    Wait(5);
    EXPECT_EQ(State(), "Idle");
}

TEST_F(HeroStudioTest, LevelUpSparksAndStarUpBurstsWhenTheAnimationEnds) {
    hero().TriggerAnimation("LevelUpTrigger");
    GetService<ITinyMessengerService>().Publish(LevelUpMessage(LevelUpEffect::Type::LevelUp));
    Wait(0.4);
    EXPECT_GT(Particles("Sparks"), 10u);
    WaitUntil("the hero stands", [&] { return State() == "Idle"; }, 3);
    Wait(0.3);
    EXPECT_EQ(Particles("Burst"), 0u);
    EXPECT_EQ(TimesHeard("UI_Upgrade"), 0);

    for (int promotion = 1; promotion <= 2; ++promotion) {
        hero().TriggerAnimation("LevelUpTrigger");
        effect->LevelUp(LevelUpEffect::Type::StarUp);
        Wait(0.4);
        EXPECT_GT(Particles("Motes"), 10u);
        EXPECT_EQ(Particles("Burst"), 0u);
        EXPECT_EQ(TimesHeard("UI_Upgrade"), promotion);
        WaitUntil("the star bursts", [&] { return Particles("Burst") > 10; }, 3);
        Wait(2);
        EXPECT_EQ(effect->object().Find("Star")->scale.x, 0);
    }
}

TEST_F(HeroStudioTest, StarBurstsWhateverHappensToTheHero) {
    hero().TriggerAnimation("LevelUpTrigger");
    effect->LevelUp(LevelUpEffect::Type::StarUp);
    Wait(0.4);
    Tap("Hero", 0.03);
    Wait(0.1);
    EXPECT_EQ(State(), "LevelUp");
    WaitUntil("the star bursts", [&] { return Particles("Burst") > 10; }, 1.5);
    Wait(2);
    effect->LevelUp(LevelUpEffect::Type::StarUp); // without an animation
    WaitUntil("the star bursts", [&] { return Particles("Burst") > 10; }, 4);
}

TEST_F(HeroStudioTest, EffectThatIsCutShortDoesNotReappear) {
    effect->LevelUp(LevelUpEffect::Type::LevelUp);
    effect->LevelUp(LevelUpEffect::Type::StarUp);
    Wait(0.4);
    presenter->Show(false);
    presenter->Show(true);
    Frame();
    EXPECT_EQ(Particles("Sparks") + Particles("Motes"), 0u);
    EXPECT_EQ(effect->object().Find("Ring")->alpha, 0);
}

} // namespace Korvane::Client
