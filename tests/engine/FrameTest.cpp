#include "tests/engine/WorldTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class Clerk : public Component {
public:
    std::vector<std::string>* diary = nullptr;
    BOOST_DESCRIBE_CLASS(Clerk, (Component), (), (), ())

private:
    Routine Work() {
        co_await NextFrame();
        diary->push_back("routine");
        MainQueue::Post([this] { diary->push_back("posted"); });
        co_await EndOfFrame();
        diary->push_back("end of frame");
        object().Destroy();
    }
    void Created() override { Start(Work()); }
    void Updated() override { diary->push_back("updated"); }
    void LateUpdated() override { diary->push_back("late"); }
    void Destroyed() override { diary->push_back("destroyed"); }
};

struct FrameTest : WorldTest {
    std::vector<Subscription> subscriptions;
    void Note(Event<>& event, const char* what) {
        subscriptions.push_back(event.Subscribe([this, what] { diary.push_back(what); }));
    }
};

TEST_F(FrameTest, HasOneOrder) {
    Note(world.DrawingBegins, "drawing");
    Note(world.Ticked, "tick");
    Note(world.FixedStepped, "step");
    SceneObject::Make("Clerk").Add<Clerk>([this](Clerk& it) { it.diary = &diary; });
    Frames(1, 0.05);
    EXPECT_THAT(Take(), ElementsAre("step", "step", "tick", "updated", "routine", "posted", "late", "drawing",
                                    "end of frame", "destroyed"));
}

TEST_F(FrameTest, GameTimeHasItsOwnPace) {
    Note(world.FixedStepped, "step");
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
