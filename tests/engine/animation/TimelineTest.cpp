#include "engine/animation/timeline/DrivenBehaviours.h"
#include "engine/assets/Types.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;
using namespace std::literals;

namespace {

std::vector<std::string> calls;

/// Logs its hook calls.
struct Recorder : ClipBehaviour {
    std::string label;
    float level = 0;
    bool flag = false;
    Ref<SceneObject> at;
    void Started() override { calls.push_back(label + " starts" + (at ? " at " + at->name : "")); }
    void Updated(double time, double duration) override {
        if (time == duration) calls.push_back(label + (flag ? "!" : "") + " " + std::to_string(int(level)));
    }
    void Exited() override { calls.push_back(label + " left"); }
    void Ended() override { calls.push_back(label + " ended"); }
    BOOST_DESCRIBE_CLASS(Recorder, (ClipBehaviour), (label, level, flag), (), ())
};
struct RecorderClip : ClipAssetOf<Recorder> {
    Exposed<> at;
    void Prepare(Recorder& recorder, const ClipContext& context) const override { recorder.at = context.Resolve(at); }
    BOOST_DESCRIBE_CLASS(RecorderClip, (ClipAssetOf<Recorder>), (at), (), ())
};

/// Drives the timeline player and the particles of the object that it names.
struct EffectClip : ClipAsset {
    Exposed<TimelinePlayer> player;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override {
        auto& effect = *context.Resolve(player);
        std::vector<std::unique_ptr<ClipBehaviour>> parts;
        parts.push_back(Drive(effect));
        parts.push_back(Drive(*effect.object().Get<ParticleSystem>(), 5));
        return Combine(std::move(parts));
    }
    BOOST_DESCRIBE_CLASS(EffectClip, (ClipAsset), (player), (), ())
};

std::shared_ptr<const Timeline> Read(const char* text) {
    AssetTypes::Add<EffectClip>();
    AssetTypes::Add<RecorderClip>();
    auto timeline = std::make_shared<Timeline>();
    ReadJson(ParseJson("test", text), *timeline, JsonLocation());
    timeline->Loaded();
    return timeline;
}

int stopped, handlerDepth; // static: players raise Stopped while the world is destroyed

struct TimelineTest : WorldTest {
    SceneObject& screen = SceneObject::Make("Screen");
    TimelinePlayer& player = screen.Add<TimelinePlayer>();
    std::shared_ptr<const Timeline> grow = Read(R"({ "tracks": [ { "fields": [
        { "field": "scale", "keys": [[0, 0, "Linear"], [1, 1, "Linear"]] } ] } ] })");
    std::shared_ptr<const Timeline> shrink = Read(R"({ "tracks": [ { "fields": [
        { "field": "scale", "keys": [[0, 1], [0.5, 0, "Linear"]] } ] } ] })");

    TimelineTest() {
        calls.clear();
        stopped = handlerDepth = 0;
        player.Listen(player.Stopped, [](TimelinePlayer& it) {
            EXPECT_FALSE(it.playing());
            ++stopped;
        });
    }
};

} // namespace

TEST_F(TimelineTest, JumpBackRunsEndedClipsAgainAndExitsLaterOnes) {
    player.Play(Read(R"({ "tracks": [ { "clips": [
        { "start": 0.25, "duration": 0.125, "asset": { "type": "RecorderClip", "behaviour": { "label": "early" } } },
        { "start": 0.5, "duration": 5, "asset": { "type": "RecorderClip", "behaviour": { "label": "late" } } } ] } ] })"));
    Frames(6);
    calls.clear();
    player.time = 0;
    Frames(4);
    EXPECT_THAT(calls, testing::ElementsAre("late left", "early starts", "early 0", "early left", "late starts"));
    calls.clear();
    player.Play(grow); // ends what it replaces
    EXPECT_THAT(calls, testing::ElementsAre("early ended", "late left", "late ended"));
}

TEST_F(TimelineTest, FieldsKeepTheirLastValues) {
    player.Play(grow);
    EXPECT_TRUE(player.playing());
    Frames(1);
    EXPECT_EQ(screen.scale, vec3(0));
    Frames(4);
    EXPECT_EQ(screen.scale, vec3(0.5f));
    Frames(4);
    EXPECT_EQ(screen.scale, vec3(1));
    EXPECT_EQ(stopped, 1);
    EXPECT_EQ(player.time, 0);
    player.Apply(*shrink, 0.25);
    EXPECT_EQ(screen.scale, vec3(0.5f));
    EXPECT_EQ(stopped, 1);
}

TEST_F(TimelineTest, ClipsRunInStartOrderAtAnyFrameRate) {
    screen.name = "Fighter";
    player.bindings["hand"] = screen;
    const auto hits = Read(R"({ "length": 1, "tracks": [
        { "clips": [ { "start": 0.6, "duration": 0.05, "asset": { "type": "RecorderClip", "behaviour": { "label": "C" } } },
                     { "start": 0.5, "duration": 0.05, "asset": { "type": "RecorderClip", "behaviour": { "label": "A" } },
                       "curves": { "level": [[0, 1], [0.05, 9]], "flag": [[0, 0], [0.05, 1]] } } ] },
        { "clips": [ { "start": 0, "asset": { "type": "RecorderClip", "behaviour": { "label": "0" }, "at": "hand" } },
                     { "start": 0.55, "duration": 0.05, "asset": { "type": "RecorderClip", "behaviour": { "label": "B" } } },
                     { "start": 5, "duration": 1, "asset": { "type": "RecorderClip", "behaviour": { "label": "D" } } } ] } ] })");
    const std::vector<std::string> begins = {"0 starts at Fighter", "0 0", "0 left"};
    const std::vector<std::string> order = {"A starts", "A! 9",     "A left", "B starts", "B 0",
                                            "B left",   "C starts", "C 0",    "C left"};
    player.Listen(player.Stopped, [](auto&) { calls.push_back("stopped"); });

    player.Play(hits);
    Frames(1);
    EXPECT_EQ(std::exchange(calls, {}), begins);
    Frames(1, 0.4);
    EXPECT_TRUE(calls.empty());
    Frames(1, 0.4); // one slow frame
    EXPECT_EQ(std::exchange(calls, {}), order);
    Frames(1, 0.4);
    EXPECT_EQ(std::exchange(calls, {}),
              (std::vector<std::string>{"0 ended", "A ended", "B ended", "C ended", "D ended", "stopped"}));

    // Destroying the object in the middle of a clip still raises Stopped.
    Completion<> ability;
    player.Listen(player.Stopped, [ability](auto&) { ability.Set(); });
    player.Play(hits);
    Frames(54, 0.01);
    calls.clear();
    screen.Destroy();
    EXPECT_FALSE(ability.task().done());
    Frames(1);
    EXPECT_EQ(std::exchange(calls, {}),
              (std::vector<std::string>{"0 ended", "A left", "A ended", "B ended", "C ended", "D ended", "stopped"}));
    EXPECT_TRUE(ability.task().done());
}

/// A screen with a show and a hide transition.
struct Screen : Component {
    Ref<TimelinePlayer> director;
    std::shared_ptr<const Timeline> in, out;
    std::function<void()> pending;

    void Watch() {
        Listen(director->Stopped, [this](auto&) {
            if (const auto done = std::exchange(pending, {})) done();
        });
    }
    void Show(bool animate, std::function<void()> done) {
        object().SetActive(true);
        Change(animate, in, std::move(done));
    }
    void Hide(bool animate, std::function<void()> done) {
        Change(animate, out, [this, done] {
            done();
            object().SetActive(false);
        });
    }
    void Change(bool animate, const std::shared_ptr<const Timeline>& timeline, std::function<void()> done) {
        if (animate) {
            if (const auto interrupted = std::exchange(pending, {})) interrupted();
            pending = std::move(done);
            return director->Play(timeline);
        }
        director->Apply(*timeline, timeline->length);
        done();
    }
};

TEST_F(TimelineTest, ReplacedPlaybackDoesNotRaiseStopped) {
    auto& it = screen.Add<Screen>();
    it.director = player;
    it.in = grow;
    it.out = shrink;
    it.Watch();
    const auto record = [this](const char* what) {
        return [this, what] { calls.push_back(what + (screen.active() ? " shown"s : " hidden"s)); };
    };
    it.Show(true, record("A"));
    Frames(5);
    EXPECT_TRUE(calls.empty());
    it.Hide(true, record("B"));
    EXPECT_EQ(std::exchange(calls, {}), std::vector{"A shown"s});
    EXPECT_EQ(stopped, 0);
    Frames(4);
    EXPECT_TRUE(calls.empty());
    Frames(1);
    EXPECT_EQ(std::exchange(calls, {}), std::vector{"B shown"s});
    EXPECT_EQ(stopped, 1);
    EXPECT_FALSE(screen.active());
    EXPECT_EQ(screen.scale, vec3(0));
    it.Show(false, record("C"));
    EXPECT_EQ(screen.scale, vec3(1));
    EXPECT_EQ(stopped, 1);
}

/// An item on the map jumps once whenever it appears and idles afterwards.
TEST_F(TimelineTest, StoppedHandlerMayStartALoop) {
    const auto idle = Read(R"({ "tracks": [ { "fields": [ { "field": "alpha", "keys": [[0, 0], [0.25, 1]] } ] } ] })");
    const auto play = [&player = player](const std::shared_ptr<const Timeline>& timeline, TimelinePlayer::Wrap wrap) {
        player.Stop();
        player.wrap = wrap;
        player.Play(timeline);
    };
    player.Listen(player.Stopped, [=](auto&) {
        EXPECT_EQ(++handlerDepth, 1);
        play(idle, TimelinePlayer::Wrap::Loop);
        --handlerDepth;
    });
    play(idle, TimelinePlayer::Wrap::Loop);
    Frames(20);
    EXPECT_EQ(stopped, 0);
    play(grow, TimelinePlayer::Wrap::None);
    EXPECT_EQ(stopped, 1);
    Frames(8);
    EXPECT_EQ(screen.scale, vec3(0.875f));
    Frames(20);
    EXPECT_EQ(stopped, 2);
    EXPECT_EQ(screen.scale, vec3(1));

    screen.SetActive(false);
    EXPECT_EQ(stopped, 3);
    Frames(20);
    EXPECT_EQ(stopped, 3);
    screen.alpha = 7;
    screen.SetActive(true);
    Frames(1);
    EXPECT_LE(screen.alpha, 1);
    EXPECT_TRUE(player.playing());
}

/// Each step of the queue plays a timeline and sets its callback afterwards.
TEST_F(TimelineTest, PlaybackThatCannotRunStillRaisesStopped) {
    const auto empty = Read("{}");
    std::function<void()> next;
    player.Listen(player.Stopped, [&](auto&) {
        if (const auto call = std::exchange(next, {})) call();
    });
    int steps = 0;
    for (const auto& timeline : {empty, std::shared_ptr<const Timeline>()}) {
        player.Play(timeline);
        next = [&] { ++steps; };
        EXPECT_EQ(steps, 0);
        Frames(1);
        EXPECT_EQ(std::exchange(steps, 0), 1);
    }
    player.Play(grow);
    next = [&] { ++steps; };
    Frames(2);
    screen.SetActive(false); // the screen with the hand is hidden
    EXPECT_EQ(steps, 1);
    player.Play(grow); // an inactive player cannot run
    next = [&] { ++steps; };
    Frames(1);
    EXPECT_EQ(steps, 2);
    screen.SetActive(true);
    player.Play(grow);
    next = [&] { ++steps; };
    screen.Destroy();
    Frames(1);
    EXPECT_EQ(steps, 3);
}

/// An effect that begins on a fighter who has just been removed.
TEST_F(TimelineTest, DestroyedObjectPlaysNothing) {
    SceneObject::Make("Cloud", screen);
    screen.Destroy();
    player.Play(Read(R"({ "tracks": [ { "fields": [
        { "target": "Cloud", "field": "scale", "keys": [[0, 0], [1, 1]] } ] } ] })"));
    Frames(1);
    EXPECT_EQ(stopped, 1);
}

TEST_F(TimelineTest, PlayerEnabledAfterPlayRuns) {
    auto& view = SceneObject::Make("View");
    auto& other = view.Add<TimelinePlayer>();
    other.SetEnabled(false);
    other.Play(grow);
    other.SetEnabled(true);
    Frames(3);
    EXPECT_TRUE(other.playing());
    EXPECT_EQ(view.scale, vec3(0.25f));
}

TEST_F(TimelineTest, DrivenEffectsFollowTheClipTime) {
    auto& effect = SceneObject::Make("Fire");
    auto& inner = effect.Add<TimelinePlayer>();
    auto& sparks = effect.Add<ParticleSystem>();
    sparks.rate = 100;
    inner.timeline = grow;
    int ended = 0;
    inner.Listen(inner.Stopped, [&](auto&) { ++ended; });
    player.bindings["fire"] = effect;
    player.speed = 0.5f;
    player.Play(Read(R"({ "length": 9, "tracks": [ { "clips": [
        { "start": 0.3, "duration": 0.5, "asset": { "type": "EffectClip", "player": "fire" } } ] } ] })"));
    Frames(1);
    EXPECT_FALSE(inner.playing());
    Frames(8);
    EXPECT_NEAR(effect.scale.x, 0.2, 1e-5);
    EXPECT_EQ(sparks.Particles().size(), 21);
    player.speed = 0; // everything pauses
    Frames(9);
    EXPECT_NEAR(effect.scale.x, 0.2, 1e-5);
    player.speed = 1;
    Frames(9);
    EXPECT_NEAR(effect.scale.x, 0.5, 1e-5);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(sparks.Particles().empty());
}
