#include "engine/animation/tween/Punch.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;

namespace {

struct TweenTest : WorldTest {
    SceneObject& card = SceneObject::Make("Card");
    float& x = card.position.x;
    int ended = 0;
    Callback count{Callback::NoOwner(), [this] { ++ended; }};

    Tween MoveX(float to, double seconds, TweenOptions options = {.ease = Ease::Linear}) {
        return Tween::To(card, SubField{&Transform::position, &vec3::x}, to, seconds, std::move(options));
    }
};

} // namespace

TEST_F(TweenTest, StartValueIsCapturedAfterTheDelay) {
    MoveX(8, 1, {.ease = Ease::Linear, .delay = 1, .completed = count});
    Frames(4);
    x = 4; // the start is taken after the delay
    Frames(8);
    EXPECT_FLOAT_EQ(x, 6);
    Frames(3);
    EXPECT_EQ(ended, 0);
    Frames(1);
    EXPECT_EQ(x, 8);
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, AnimatesThroughSettersAndProperties) {
    std::vector<float> values;
    Tween::Number(card, 1, 3, 0.25, [&](float number) { values.push_back(number); }, {.ease = Ease::Linear});
    Tween::To(card, Property{&Transform::Rotation, &Transform::SetRotation}, FromAngles({0, 300, 0}), 1);
    Frames(2);
    EXPECT_EQ(values, (std::vector<float>{2, 3}));
    Frames(3);
    EXPECT_GT(card.angles.y, 300); // the shorter way round
    Frames(3);
    EXPECT_NEAR(card.angles.y, 300, 1e-3);
}

TEST_F(TweenTest, RelativeTweensAddUpOnAnInactiveTarget) {
    x = 8;
    card.SetActive(false);
    Tween::By(card, &Transform::position, {2, 0, 0}, 1);
    Tween::By(card, SubField{&Transform::position, &vec3::x}, 10, 0.5);
    Frames(9);
    EXPECT_NEAR(x, 20, 1e-4);
}

TEST_F(TweenTest, PunchSwingsBothWaysAndLeavesTheValueAsItWas) {
    auto& star = SceneObject::Make("Star");
    star.position.x = 5;
    Punch(star, &Transform::position, {40, 0, 0}, 1, {.vibrato = 4, .elasticity = 0.5f});
    for (const float x : {45.f, -10.f, 25.f, 5.f}) {
        world.Frame(0.25);
        EXPECT_NEAR(star.position.x, x, 1e-3);
    }
    EXPECT_FALSE(IsTweening(star));
}

TEST_F(TweenTest, EndlessLoopRunsUntilKilled) {
    const auto spin =
        Tween::By(card, SubField{&Transform::angles, &vec3::z}, -360, 1, {.ease = Ease::Linear, .loops = 0});
    const auto sway = MoveX(1, 0.5, {.ease = Ease::Linear, .loops = 0, .pingPong = true});
    MoveX(7, 0.5, {.ease = Ease::Linear, .loops = 2, .pingPong = true, .completed = count}).Kill();
    Frames(8 * 1000 + 6);
    EXPECT_NEAR(card.angles.z, -270, 1e-2);
    EXPECT_FLOAT_EQ(x, 0.5f);
    KillTweens(card);
    EXPECT_FALSE(spin.running() || sway.running() || IsTweening(card));
    MoveX(7, 0.5, {.ease = Ease::Linear, .loops = 2, .pingPong = true, .completed = count});
    Frames(8);
    EXPECT_EQ(x, 0.5f);
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, ZeroDurationWritesTheEndValueImmediately) {
    MoveX(5, 0, {.completed = count});
    EXPECT_EQ(x, 5);
    EXPECT_EQ(ended, 0); // no callback inside the call that starts one
    x = 6;
    Frames(1);
    EXPECT_EQ(x, 6);
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, EndsInTheSameFrameAsAnEqualWait) {
    struct Host : Component {
        Tween tween;
        bool seen = false;
        Routine Slide() {
            tween = Tween::To(object(), &Transform::scale, vec3(2), 0.17);
            co_await Seconds{0.17};
            co_await EndOfFrame();
            seen = tween.completed();
        }
    };
    for (const double step : {0.01, 1 / 30.0, 1 / 60.0, 0.0171}) {
        auto& host = card.Add<Host>();
        Frames(3, step);
        const auto slide = host.Start(host.Slide());
        while (slide.running()) Frames(1, step);
        EXPECT_TRUE(host.seen) << step;
    }
}

TEST_F(TweenTest, DestroyedTargetCompletesForLiveOwnersOnly) {
    auto& other = SceneObject::Make("Other");
    const auto tween = MoveX(5, 9, {.completed = count});
    MoveX(5, 9, {.completed = {other, [this] { ended += 100; }}});
    const auto end = tween.Ended();
    other.Destroy();
    card.Destroy();
    Frames(2);
    EXPECT_TRUE(tween.completed() && end.done());
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, CompleteRunsTheCallbackOnce) {
    const auto shrink =
        Tween::To(card, &Transform::scale, vec3(0), 1, {.completed = {card, [this] { card.SetActive(false); }}});
    Frames(4);
    shrink.Complete();
    EXPECT_FALSE(card.active());
    card.SetActive(true);
    Tween::To(card, &Transform::scale, vec3(1), 1);
    shrink.Complete();
    Frames(9);
    EXPECT_TRUE(card.active());
    EXPECT_EQ(card.scale, vec3(1));
}

TEST_F(TweenTest, KilledSequenceRunsNoCallback) {
    // A pooled floating text is restarted halfway through.
    auto floats = [&] {
        return Sequence()
            .Then(Interpolator::To(card, &Transform::scale, vec3(2)), 0.25)
            .Then(Interpolator::To(card, SubField{&Transform::position, &vec3::y}, 100), 0.5)
            .Play(count);
    };
    const auto first = floats();
    Frames(4);
    first.Kill();
    const auto second = floats();
    Frames(9);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(second.completed() && !first.completed());
}

/// The end action belongs to the last of four slides, also when all end in the same step, and may start four new ones.
TEST_F(TweenTest, SimultaneousTweensCompleteOneByOne) {
    std::vector<Tween> slides;
    std::vector<SceneObject*> cards;
    for (int i = 0; i < 4; ++i) cards.push_back(&SceneObject::Make("Card"));
    std::function<void()> slide = [&] {
        for (auto* each : cards)
            slides.push_back(Tween::To(*each, &Transform::position, vec3(ended + 1), 0.25,
                                       {.completed = {Callback::NoOwner(), [&] {
                                                          std::erase_if(slides, [](const Tween& tween) {
                                                              return tween.completed();
                                                          });
                                                          if (!slides.empty()) return;
                                                          if (++ended < 3) slide();
                                                      }}}));
    };
    slide();
    Frames(1, 9);
    EXPECT_EQ(ended, 1);
    Frames(3);
    EXPECT_EQ(ended, 2);
    Frames(9);
    EXPECT_EQ(ended, 3);
    EXPECT_EQ(cards[3]->position, vec3(3));
}

TEST_F(TweenTest, SequenceRunsItsStepsInOrder) {
    auto& star = SceneObject::Make("Star");
    auto play = [&](Easing ease) {
        return Sequence()
            .Then(Interpolator::To(star, &Transform::scale, vec3(0)), 0)
            .Then(Interpolator::To(star, &Transform::scale, vec3(3)), 1, {.ease = Ease::Linear})
            .Wait(1)
            .Then(count)
            .Then(Interpolator::To(star, &Transform::scale, vec3(1)), 1, {.ease = Ease::Linear})
            .With(Interpolator::To(card, &Transform::position, vec3(8)), 0.5, {.ease = Ease::Linear})
            .Play(count, ease);
    };
    play(Ease::Linear);
    EXPECT_EQ(star.scale, vec3(0));
    Frames(4);
    EXPECT_FLOAT_EQ(star.scale.x, 1.5f);
    Frames(11);
    EXPECT_EQ(star.scale, vec3(3));
    EXPECT_EQ(ended, 0);
    Frames(3);
    EXPECT_EQ(ended, 1);
    EXPECT_FLOAT_EQ(star.scale.x, 2.5f);
    EXPECT_FLOAT_EQ(x, 4);
    Frames(6);
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(star.scale, vec3(1));

    // One long frame runs all of it in order; the step of a dead target is left out.
    card.Destroy();
    play(Ease::OutExpo);
    Frames(1, 60);
    EXPECT_EQ(ended, 4);
    EXPECT_EQ(star.scale, vec3(1));
}

TEST_F(TweenTest, CallbackMayKillItsSequenceDuringALongFrame) {
    auto& star = SceneObject::Make("Star");
    Tween killed;
    killed = Sequence()
                 .Then({Callback::NoOwner(), [&] { killed.Kill(); }})
                 .Then(Interpolator::To(star, &Transform::scale, vec3(7)), 1)
                 .Play(count);
    Frames(1, 60);
    EXPECT_EQ(star.scale, vec3(1));
    EXPECT_EQ(ended, 0);
}

TEST_F(TweenTest, KillingATargetKeepsOtherSequenceSteps) {
    auto& star = SceneObject::Make("Star");
    auto& other = SceneObject::Make("Other");
    Sequence()
        .Then(Interpolator::To(star, &Transform::scale, vec3(9)), 1)
        .With(Interpolator::To(other, &Transform::scale, vec3(9)), 1)
        .Play(count);
    KillTweens(star);
    EXPECT_FALSE(IsTweening(star));
    Frames(9);
    EXPECT_EQ(star.scale, vec3(1));
    EXPECT_EQ(other.scale, vec3(9));
    EXPECT_EQ(ended, 1);
}

TEST(Easing, BeginsAt0AndEndsAt1) {
    for (const auto ease : ValuesOf<Ease>()) {
        EXPECT_NEAR(Easing(ease).At(0), 0, 1e-6) << NameOf(ease);
        EXPECT_EQ(Easing(ease).At(1), 1) << NameOf(ease);
    }
}

TEST(Easing, MatchesKnownValues) {
    EXPECT_FLOAT_EQ(Easing().At(0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Easing(Curve{{{0, 0}, {0.5f, 1.2f}, {1, 1}}}).At(0.5f), 1.2f);
    EXPECT_FLOAT_EQ(Easing(Ease::InExpo).At(0.5f), 0.03125f);
    EXPECT_FLOAT_EQ(Easing(Ease::InOutSine).At(0.5f), 0.5f);
    EXPECT_FLOAT_EQ(Easing(Ease::InBounce).At(0.3f), 1 - Easing(Ease::OutBounce).At(0.7f));
    EXPECT_FLOAT_EQ(Easing(Curve{{{0, 0}, {0.25f, 0.9f}, {1, 1}}}).At(0.25f), 0.9f);
    // With a period of 0.4 s, it first reaches 1 after a quarter period.
    EXPECT_FLOAT_EQ(Easing(Elastic{0.5f, 0.4f}).At(0.1f, 1), 1);
    EXPECT_GT(Easing(Elastic{2, 0.4f}).At(0.15f, 1), Easing(Elastic{1, 0.4f}).At(0.15f, 1));
}
