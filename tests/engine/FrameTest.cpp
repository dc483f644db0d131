#include "tests/engine/WorldTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class StepRecorder : public Component {
public:
    std::vector<std::string>* eventLog = nullptr;
    BOOST_DESCRIBE_CLASS(StepRecorder, (Component), (), (), ())

private:
    Routine Work() {
        co_await NextFrame();
        eventLog->push_back("routine");
        MainQueue::Post([this] { eventLog->push_back("posted"); });
        co_await EndOfFrame();
        eventLog->push_back("end of frame");
        object().Destroy();
    }
    void Created() override { Start(Work()); }
    void Updated() override { eventLog->push_back("updated"); }
    void LateUpdated() override { eventLog->push_back("late"); }
    void Destroyed() override { eventLog->push_back("destroyed"); }
};

struct FrameTest : WorldTest {
    std::vector<Subscription> subscriptions;
    void Record(Event<>& event, const char* what) {
        subscriptions.push_back(event.Subscribe([this, what] { eventLog.push_back(what); }));
    }
};

TEST_F(FrameTest, StepsRunInOrder) {
    Record(world.DrawingBegins, "drawing");
    Record(world.Ticked, "tick");
    Record(world.FixedStepped, "step");
    SceneObject::Make("Recorder").Add<StepRecorder>([this](StepRecorder& it) { it.eventLog = &eventLog; });
    Frames(1, 0.05);
    EXPECT_THAT(Take(), ElementsAre("step", "step", "tick", "updated", "routine", "posted", "late", "drawing",
                                    "end of frame", "destroyed"));
}

TEST_F(FrameTest, TimeScaleAffectsOnlyGameTime) {
    Record(world.FixedStepped, "step");
    world.timeScale = 0.5f;
    Frames(8);
    EXPECT_DOUBLE_EQ(world.time, 0.5);
    EXPECT_DOUBLE_EQ(world.realTime, 1);
    EXPECT_FLOAT_EQ(world.deltaTime, 0.0625f);
    EXPECT_FLOAT_EQ(world.realDeltaTime, 0.125f);
    EXPECT_EQ(Take().size(), 25);
    world.timeScale = 0;
    Frames(8);
    EXPECT_DOUBLE_EQ(world.time, 0.5);
    EXPECT_EQ(Take().size(), 0);
}

} // namespace
