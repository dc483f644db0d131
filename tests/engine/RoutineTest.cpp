#include "common/errors/Finally.h"
#include "tests/engine/WorldTest.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

using EventLog = std::vector<std::string>;

class Host : public Component {
public:
    EventLog* eventLog = nullptr;
    RoutineHandle handle;

    void Record(std::string text) { eventLog->push_back(std::move(text)); }
    Routine Steps() {
        const Finally end([this] { Record("closed"); });
        Record("first");
        co_await NextFrame();
        Record("second");
        co_await Seconds{0.25};
        Record("third");
        co_await EndOfFrame();
        Record("last");
    }
    Routine WithChild() {
        co_await Steps();
        Record("after the child");
    }
    Routine Fails() {
        co_await NextFrame();
        throw Exception("broken");
    }
    Routine After(RoutineHandle other) {
        co_await other;
        Record("goes on");
    }
    Routine Awaits(Task<int> task) {
        try {
            Record(std::to_string(co_await task));
        } catch (const Exception& error) {
            Record(error.what());
        }
    }
    BOOST_DESCRIBE_CLASS(Host, (Component), (), (), ())
};

struct RoutineTest : WorldTest {
    SceneObject& object = SceneObject::Make("Host");
    Host& host = object.Add<Host>([this](Host& it) { it.eventLog = &eventLog; });
};

TEST_F(RoutineTest, ResumesAfterEachWait) {
    object.SetActive(false); // inactive hosts run routines too
    const auto handle = host.Start(host.WithChild());
    EXPECT_THAT(Take(), ElementsAre("first"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("second"));
    Frames(1);
    EXPECT_THAT(Take(), IsEmpty());
    Frames(1); // 0.25 s have passed, and the end of the frame comes after that
    EXPECT_THAT(Take(), ElementsAre("third", "last", "closed", "after the child"));
    EXPECT_FALSE(handle.running());
    handle.Stop();
}

TEST_F(RoutineTest, StoppingUnwindsItsScopes) {
    const auto outer = host.Start(host.WithChild());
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
        host->handle.Stop();
        host->Record("stopped");
        co_await NextFrame();
        host->Record("never");
    };
    host.handle = host.Start(stopsItself(&host));
    Frames(3);
    EXPECT_THAT(Take(), ElementsAre("stopped"));
}

TEST_F(RoutineTest, WaitsForTheNextFrameWhereverItStarts) {
    const auto twice = [](Host* host) static -> Routine {
        host->Record("now");
        co_await NextFrame();
        host->Record("next");
        co_await Until{[] -> bool { throw Exception("no such thing"); }};
        host->Record("never");
    };
    const auto start = world.Ticked.Subscribe([&] { host.Start(twice(&host)); });
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("now"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("now", "next"));
    Frames(1);
    EXPECT_THAT(failures.Take(), ElementsAre("a routine: no such thing"));
}

TEST_F(RoutineTest, FailureCancelsAwaitingRoutines) {
    const auto failing = host.Start(host.Fails());
    const auto waiting = host.Start(host.After(failing));
    Frames(1);
    EXPECT_THAT(failures.Take(), ElementsAre("a routine: broken"));
    EXPECT_FALSE(waiting.running());
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(RoutineTest, AwaitedTaskReturnsItsResultOrThrows) {
    Completion<int> good, bad;
    host.Start(host.Awaits(good.task()));
    host.Start(host.Awaits(bad.task()));
    good.Set(7);
    bad.Fail(std::make_exception_ptr(Exception("no answer")));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("7", "no answer"));
}

} // namespace
