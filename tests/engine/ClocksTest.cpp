#include "engine/animation/tween/Tween.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/clocks/TimelineWrapper.h"
#include "engine/stage/ParticleSystem.h"
#include "tests/engine/ContentTest.h"

using namespace Engine;

namespace {

struct ClocksTest : ContentTest {
    ClocksTest() {
        Write("Timekeeper", R"({ "Timekeeper": { "clocks": { "Combat": 1, "Default": 1 } } })");
        Write("timelines/Walk", R"({ "tracks": [ { "fields": [
            { "field": "position", "keys": [[0, 0, "Linear"], [100, 100, "Linear"]] } ] } ] })");
        Write("Hero", R"({ "TimelinePlayer": { "timeline": "Walk", "playWhenCreated": true } })");
        Write("Fighter", R"({ "use": "Hero", "TimelineWrapper": { "_timelinePlayer": "." } })");
        Copy(content.Template("Timekeeper"));
    }
};

struct Waiter : Component {
    std::string finished;
    Routine For(const char* what, std::function<bool()> due) {
        co_await Until{std::move(due)};
        finished += what;
    }
};

} // namespace

TEST_F(ClocksTest, LocalClockRewindsOnlyRewindableParticles) {
    Write("Rewinder", R"({ "use": "Hero", "LocalClock": {}, "ParticleSystem": { "burst": 1, "lifetime": 9 },
        "TimelineWrapper": { "mode": "Local", "rewindable": "$rewindable:true", "_localClock": ".",
                             "_timelinePlayer": ".", "_particleSystem": "." } })");
    Write("Plain", R"({ "use": "Rewinder", "rewindable": false })");
    auto &rewinder = Copy(content.Template("Rewinder")), &plain = Copy(content.Template("Plain"));
    Frames(9);
    for (auto* each : {&rewinder, &plain}) each->Get<LocalClock>()->localTimeScale = -1;
    Frames(4);
    EXPECT_FLOAT_EQ(rewinder.position.x, 0.5f);
    EXPECT_FLOAT_EQ(rewinder.Get<ParticleSystem>()->Particles().at(0).age, 0.625f);
    EXPECT_FLOAT_EQ(plain.Get<ParticleSystem>()->Particles().at(0).age, 1.125f);
    Frames(9);
    EXPECT_EQ(rewinder.position.x, 0);

    SceneObject::Make("Lost").Add<TimelineWrapper>([](auto& it) { it.mode = TimelineWrapper::Mode::Local; });
    EXPECT_THAT(failures.Take(), testing::ElementsAre(testing::HasSubstr("Missing local clock for timeline.")));
}

TEST_F(ClocksTest, ClocksScaleTimeIndependently) {
    auto& combat = Timekeeper::Get().Clock("Combat");
    auto& fighter = Copy(content.Template("Fighter"));
    auto& hero = Copy(content.Template("Hero"));
    auto& text = SceneObject::Make("Text");
    Tween::By(text, &Transform::position, vec3(100), 100, {.ease = Ease::Linear});
    auto& waiter = text.Add<Waiter>();
    const auto until = [](double& clock, double seconds) {
        return [&clock, end = clock + seconds] { return clock >= end; };
    };
    Frames(1);

    combat.localTimeScale = 1.8f;
    waiter.Start(waiter.For("combat ", until(combat.time, 0.85)));
    Frames(4);
    EXPECT_EQ(waiter.finished, "combat ");
    EXPECT_NEAR(fighter.position.x, 0.9, 1e-5);
    EXPECT_NEAR(hero.position.x, 0.5, 1e-5);
    EXPECT_NEAR(text.position.x, 0.625, 1e-5); // it began one frame earlier
    EXPECT_FLOAT_EQ(combat.deltaTime, 0.225f);

    combat.localTimeScale = 0;
    waiter.Start(waiter.For("never ", until(combat.time, 0.1)));
    waiter.Start(waiter.For("sound ", until(world.realTime, 0.5)));
    Frames(3);
    EXPECT_EQ(waiter.finished, "combat ");
    world.timeScale = 0;
    Frames(1);
    EXPECT_EQ(waiter.finished, "combat sound ");
    Frames(9);
    EXPECT_NEAR(fighter.position.x, 0.9, 1e-5);
    EXPECT_NEAR(hero.position.x, 0.875, 1e-5);
    EXPECT_NEAR(text.position.x, 1, 1e-5);

    EXPECT_EQ(Timekeeper::Get().Clock("Default").time, 1);
    EXPECT_THROW(Timekeeper::Get().Clock("Combt"), KeyNotFoundException);
}
