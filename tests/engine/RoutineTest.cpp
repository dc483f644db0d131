#include "common/errors/Finally.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

using Diary = std::vector<std::string>;

class Host : public Component {
public:
    Diary* diary = nullptr;
    RoutineHandle blinking;

    void Note(std::string text) { diary->push_back(std::move(text)); }
    Routine Steps() {
        const Finally end([this] { Note("closed"); });
        Note("first");
        co_await NextFrame();
        Note("second");
        co_await Seconds{0.25};
        Note("third");
        co_await EndOfFrame();
        Note("last");
    }
    Routine Parts() {
        co_await Steps();
        Note("after the part");
    }
    Routine Fails() {
        co_await NextFrame();
        throw Exception("broken");
    }
    Routine After(RoutineHandle other) {
        co_await other;
        Note("goes on");
    }
    Routine Awaits(Task<int> task) {
        try {
            Note(std::to_string(co_await task));
        } catch (const Exception& error) {
            Note(error.what());
        }
    }
    BOOST_DESCRIBE_CLASS(Host, (Component), (), (), ())
};

struct RoutineTest : WorldTest {
    SceneObject& object = SceneObject::Make("Host");
    Host& host = object.Add<Host>([this](Host& it) { it.diary = &diary; });
};

TEST_F(RoutineTest, TakesOneStepAtATime) {
    object.SetActive(false); // inactive hosts run routines too
    const auto handle = host.Start(host.Parts());
    EXPECT_THAT(Take(), ElementsAre("first"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("second"));
    Frames(1);
    EXPECT_THAT(Take(), IsEmpty());
    Frames(1); // 0.25 s have passed, and the end of the frame comes after that
    EXPECT_THAT(Take(), ElementsAre("third", "last", "closed", "after the part"));
    EXPECT_FALSE(handle.running());
    handle.Stop();
}

TEST_F(RoutineTest, ClosesItsScopesWhenItIsStopped) {
    const auto outer = host.Start(host.Parts());
    Frames(1);
    Take();
    const auto waiting = host.Start(host.After(outer));
    outer.Stop();
    EXPECT_THAT(Take(), ElementsAre("closed"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("goes on"));

    host.Start(host.Steps());
    host.StopAll();
    host.Start(host.Steps());
    Take();
    object.Destroy();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("closed"));

    RoutineHandle().Stop();
}

TEST_F(RoutineTest, EndsAtItsNextWaitWhenItStopsItself) {
    const auto stopsItself = [](Host* host) static -> Routine {
        co_await NextFrame();
        host->blinking.Stop();
        host->Note("stopped");
        co_await NextFrame();
        host->Note("never");
    };
    host.blinking = host.Start(stopsItself(&host));
    Frames(3);
    EXPECT_THAT(Take(), ElementsAre("stopped"));
}

TEST_F(RoutineTest, WaitsForTheNextFrameWhereverItStarts) {
    const auto twice = [](Host* host) static -> Routine {
        host->Note("now");
        co_await NextFrame();
        host->Note("next");
        co_await Until{[] -> bool { throw Exception("no such thing"); }};
        host->Note("never");
    };
    const auto start = world.Ticked.Subscribe([&] { host.Start(twice(&host)); });
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("now"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("now", "next"));
    Frames(1);
    EXPECT_THAT(failures.Take(), ElementsAre("a routine: no such thing"));
}

TEST_F(RoutineTest, FailuresEndWhoWaits) {
    const auto failing = host.Start(host.Fails());
    const auto waiting = host.Start(host.After(failing));
    Frames(1);
    EXPECT_THAT(failures.Take(), ElementsAre("a routine: broken"));
    EXPECT_FALSE(waiting.running());
    EXPECT_THAT(Take(), IsEmpty());

    Completion<int> good, bad;
    host.Start(host.Awaits(good.task()));
    host.Start(host.Awaits(bad.task()));
    good.Set(7);
    bad.Fail(std::make_exception_ptr(Exception("no answer")));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("7", "no answer"));
}

} // namespace
