#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/Signals.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/assets/Types.h"
#include "tests/engine/ContentTest.h"

using namespace Engine;

namespace {

std::vector<std::string> calls;

class Sounds : public Component {
public:
    void PlaySound(const std::string& sound) { calls.push_back(sound); }
    void Roar() { calls.push_back("roar"); }
    BOOST_DESCRIBE_CLASS(Sounds, (Component), (PlaySound, Roar), (), ())
};

struct StateRecorder : StateBehaviour {
    std::string what;
    void Entered(Animator&) const override { calls.push_back("+" + what); }
    void Exited(Animator&) const override { calls.push_back("-" + what); }
    BOOST_DESCRIBE_CLASS(StateRecorder, (StateBehaviour), (what), (), ())
};

struct AnimatorTest : ContentTest {
    AnimatorTest() {
        calls.clear();
        ComponentTypes::Add<Sounds>();
        AssetTypes::Add<StateRecorder>();
        Write("animators/Hero", R"({
            "states": {
                "Idle": { "loops": true, "animation": { "tracks": [ { "fields": [
                    { "target": "Body", "field": "scale", "keys": [[0, 1, "Linear"], [1, 2, "Linear"]] } ] } ] } },
                "Hurt": { "behaviours": [ { "type": "StateRecorder", "what": "hurt" } ],
                    "animation": { "length": 0.5, "tracks": [ {
                        "fields": [ { "target": "Body", "field": "angles", "keys": [[0, [0, 0, 8]]] } ],
                        "clips": [ { "start": 0.25, "asset": { "type": "CallClip", "method": "PlaySound", "argument": "ouch" } },
                                   { "start": 0.3, "asset": { "type": "CallClip", "method": "Roar" } } ] } ] },
                    "transitions": [ { "to": "Idle", "blend": 0 } ] },
                "Down": { "animation": { "length": 0.5 },
                    "transitions": [ { "to": "Idle", "when": { "KeepDown": false }, "atEnd": true } ] } },
            "transitions": [ { "to": "Hurt", "trigger": "HurtTrigger", "when": { "KeepDown": false }, "blend": 0.25 },
                             { "to": "Down", "trigger": "DownTrigger", "blend": 0 } ] })");
        Write("Hero", R"({ "Animator": { "controller": "Hero" }, "Sounds": {},
            "children": [ { "name": "Body", "scale": 3, "angles": [0, 0, 90] } ] })");
    }
};

} // namespace

TEST_F(AnimatorTest, TriggerPlaysAStateAndReturnsAtItsEnd) {
    auto& hero = Copy(content.Template("Hero"));
    auto& animator = *hero.Get<Animator>();
    auto& body = *hero.Find("Body");
    animator.SetTrigger("NobodyKnowsThis");
    Frames(5);
    EXPECT_EQ(animator.state(), "Idle");
    EXPECT_EQ(body.scale, vec3(1.5f));
    EXPECT_EQ(body.angles.z, 90); // fields that the state does not animate keep their authored value

    animator.SetTrigger("HurtTrigger");
    Frames(1);
    EXPECT_EQ(animator.state(), "Hurt");
    EXPECT_EQ(animator.StateLength(), 0.5);
    EXPECT_EQ(body.scale, vec3(1.5f)); // the poses blend
    Frames(1);
    EXPECT_EQ(body.scale, vec3(2.25f));
    EXPECT_EQ(body.angles.z, 49);
    EXPECT_EQ(std::exchange(calls, {}), std::vector<std::string>{"+hurt"});
    Frames(3);
    EXPECT_EQ(body.angles.z, 8);
    EXPECT_EQ(std::exchange(calls, {}), (std::vector<std::string>{"ouch", "roar"}));
    Frames(1);
    EXPECT_EQ(animator.state(), "Idle");
    EXPECT_EQ(calls, std::vector<std::string>{"-hurt"});
}

TEST_F(AnimatorTest, TriggerStaysSetUntilConsumedOrReset) {
    auto& hero = Copy(content.Template("Hero"));
    auto& animator = *hero.Get<Animator>();
    Frames(1);
    animator.SetBool("KeepDown", true);
    animator.SetTrigger("DownTrigger");
    Frames(1);
    animator.SetTrigger("HurtTrigger");
    Frames(9);
    EXPECT_EQ(animator.state(), "Down");
    animator.SetBool("KeepDown", false);
    Frames(1);
    EXPECT_EQ(animator.state(), "Hurt");
    animator.SetTrigger("HurtTrigger");
    animator.ResetTrigger("HurtTrigger");
    Frames(5);
    EXPECT_EQ(animator.state(), "Idle");
}

TEST_F(AnimatorTest, ExclusiveStateDropsOtherTriggersUntilItIsLeftOrRestarted) {
    Write("Mortal", R"({ "Animator": { "controller": {
        "states": { "Idle": { "animation": { "length": 1 } }, "Hurt": { "animation": { "length": 1 } },
                    "Dead": { "exclusive": true, "animation": { "length": 1 }, "transitions": [ { "to": "Idle", "trigger": "Revive" } ] } },
        "transitions": [ { "to": "Dead", "trigger": "Die" }, { "to": "Hurt", "trigger": "Hurt" } ] } } })");
    auto& animator = *Copy(content.Template("Mortal")).Get<Animator>();
    const auto stateAfter = [&](const char* trigger) {
        animator.SetTrigger(trigger);
        animator.Evaluate();
        return animator.state();
    };
    EXPECT_EQ(stateAfter("Die"), "Dead");
    EXPECT_EQ(stateAfter("Hurt"), "Dead");
    EXPECT_EQ(stateAfter("Revive"), "Idle");
    Frames(2);
    EXPECT_EQ(animator.state(), "Idle");

    stateAfter("Die");
    animator.Restart();
    Frames(1);
    EXPECT_EQ(animator.state(), "Idle");
}

TEST_F(AnimatorTest, RestartWithAnotherControllerTakesEffectInTheNextStep) {
    auto& animator = *Copy(content.Template("Hero")).Get<Animator>();
    animator.controller = std::make_shared<AnimatorController>(*animator.controller); // its only owner
    Frames(1);
    animator.Restart();
    animator.controller = nullptr;
    EXPECT_EQ(animator.state(), "Idle");
    Frames(1);
    EXPECT_EQ(animator.state(), "");
}

TEST_F(AnimatorTest, InactiveAnimatorDoesNotAdvance) {
    auto& hero = Copy(content.Template("Hero"));
    auto& body = *hero.Find("Body");
    Frames(2);
    const auto scale = body.scale;
    hero.SetActive(false);
    Frames(3);
    EXPECT_EQ(body.scale, scale);
}

TEST_F(AnimatorTest, InvalidControllerReportsTheMistake) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "states": { "Idle": { "transitions": [ { "to": "Hutr" } ] }, "Hurt": {} } })", "did you mean \"Hurt\"?"},
        {R"({ "states": { "Idle": { "animation": { "tracks": [ { "fields": [ { "field": "scael" } ] } ] } } } })",
         "did you mean \"scale\"?"},
        {R"({ "states": { "Idle": { "animation": { "tracks": [null] } } } })", "null is no track"},
        {R"({ "states": { "Idle": {} }, "layers": [null] })", "null is no layer"},
        {R"({ "states": { "Idle": { "animation": { "tracks": [ { "fields": [ { "field": "Camrea.lens" } ] } ] } } } })",
         "did you mean \"Camera\"?"},
        {R"({ "states": { "Idle": { "animation": { "tracks": [ { "clips": [
              { "asset": { "type": "CallClip", "method": "PlaySuond" } } ] } ] } } } })",
         "did you mean \"PlaySound\"?"},
        {R"({ "states": { "Idle": { "animation": { "tracks": [ { "fields": [
              { "field": "scale", "keys": [[1, 0], [0, 1]] } ] } ] } } } })",
         "keys go forward in time"},
    };
    int file = 0;
    for (const auto& [text, expected] : cases) {
        const auto path = "animators/Wrong" + std::to_string(++file);
        Write(path, text);
        try {
            content.Load<AnimatorController>(path);
            ADD_FAILURE() << text;
        } catch (const ContentError& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(expected));
            EXPECT_THAT(error.what(), testing::HasSubstr(path + ".json:"));
        }
    }
}

TEST_F(AnimatorTest, SignalsReachTheReceiverOfTheirTrack) {
    Write("signals/Landed", "{}");
    Write("timelines/Fly", R"({ "length": 1, "tracks": [ { "name": "Boat", "clips": [
        { "start": 0.5, "asset": { "type": "SignalClip", "signal": "Landed" } } ] } ] })");
    Write("View",
          R"({ "TimelinePlayer": { "timeline": "Fly", "playWhenCreated": true, "bindings": { "Boat": "Harbour" } },
        "children": [ { "name": "Harbour", "SignalReceiver": {} } ] })");
    auto& view = Copy(content.Template("View"));
    auto& receiver = *view.GetInChildren<SignalReceiver>();
    receiver.Listen(receiver.On(*content.Load<Signal>("signals/Landed")), [] { calls.push_back("landed"); });
    Frames(4);
    EXPECT_TRUE(calls.empty());
    Frames(5);
    EXPECT_EQ(calls, std::vector<std::string>{"landed"});
}
