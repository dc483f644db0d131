#include "common/errors/Finally.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Types.h"
#include "engine/scene/Atmosphere.h"
#include "tests/engine/ContentTest.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

class Screen : public Component {
public:
    bool buttonWorks = false, prepared = false;
    int flickers = 0;
    Routine EnableButton() {
        prepared = true;
        co_await Seconds{2};
        buttonWorks = true;
    }
    BOOST_DESCRIBE_CLASS(Screen, (Component), (), (), ())

private:
    Routine Flicker() {
        for (;;) {
            ++flickers;
            co_await NextFrame();
        }
    }
    void Enabled() override { _flicker = Start(Flicker()); }
    void Disabled() override { _flicker.Stop(); }
    RoutineHandle _flicker;
};

class Row : public Component {
public:
    std::string reward = "gold";
    Event<> clicked;
    Task<> Shine(Task<> never, std::string* light) {
        const Finally end([this, light] { *light = "off, with " + reward + " still there"; });
        co_await never;
        *light = "never";
    }
    BOOST_DESCRIBE_CLASS(Row, (Component), (reward), (), ())
};

/// Is still waiting for a dialog when its scene is unloaded.
class Start : public Component {
public:
    Completion<> dialog;
    std::vector<std::string>* eventLog = nullptr;
    BOOST_DESCRIBE_CLASS(Start, (Component), (), (), ())

private:
    Routine Run() {
        const Finally end([this] { eventLog->push_back("closed"); });
        co_await dialog.task();
        eventLog->push_back("never");
    }
    void Started() override { Component::Start(Run()); }
};

struct FlowTest : ContentTest {
    FlowTest() {
        ComponentTypes::Add<Screen>();
        ComponentTypes::Add<Start>();
    }
};

TEST_F(FlowTest, RoutineKeepsRunningOnAnInactiveObject) {
    auto& object = SceneObject::Make("Screen");
    object.SetActive(false);
    auto& screen = object.Add<Screen>();
    screen.Start(screen.EnableButton());
    EXPECT_TRUE(screen.prepared); // before it is switched on
    object.SetActive(true);
    Frames(8);
    object.SetActive(false);
    Frames(32);
    EXPECT_TRUE(screen.buttonWorks);
}

TEST_F(FlowTest, ReactivationDoesNotDuplicateARoutine) {
    auto& object = SceneObject::Make("Screen");
    auto& screen = object.Add<Screen>();
    for (int i = 0; i < 3; ++i) object.SetActive(true), object.SetActive(false);
    object.SetActive(true);
    screen.flickers = 0;
    Frames(4);
    EXPECT_EQ(screen.flickers, 4);
}

TEST_F(FlowTest, ClickHandlerMayDestroyItsOwnObject) {
    auto& list = SceneObject::Make("List");
    Ref<Row> first = SceneObject::Make("Row", list).Add<Row>();
    Completion<> never;
    std::string light;
    const auto shining = first->Shine(never.task(), &light);
    bool resumed = false;
    const auto waits = [](Task<> shining, bool* resumed) static -> Task<> {
        co_await shining;
        *resumed = true;
    }(shining, &resumed);

    std::vector<std::string> seen;
    const auto claim = first->clicked.Subscribe([&] {
        for (auto& row : list.children()) row.Destroy();
        SceneObject::Make("New", list).Add<Row>();
        seen.push_back(std::to_string(list.children().size()) + " " + list.GetInChildren<Row>()->object().name);
    });
    const auto report = first->clicked.Subscribe([&] { seen.push_back(first->reward); });
    first->clicked();
    EXPECT_THAT(seen, ElementsAre("1 New", "gold"));
    EXPECT_TRUE(first);
    Frames(1);
    EXPECT_FALSE(first);
    EXPECT_EQ(light, "off, with gold still there");
    Frames(1);
    EXPECT_TRUE(resumed);
}

TEST_F(FlowTest, AdditiveScenesStaySeparate) {
    Write("bundles/islands/Green", R"({ "Atmosphere": { "fogEnd": 7 }, "children": [ { "name": "Tree" } ] })");
    Write("bundles/islands/Blue", R"({ "children": [ { "name": "Wave" } ] })");
    Write("scenes/Main", R"({ "children": [ { "name": "Start", "Start": {} } ] })");
    EXPECT_THROW(world.AddScene("Green"), ContentError); // its bundle is closed
    EXPECT_TRUE(Bundle::Open(content.folder / "Bundles/Android/islands"));

    const auto main = world.LoadScene("Main");
    Frames(1);
    EXPECT_EQ(&world.ActiveScene(), main.Result().get());
    const auto start = world.Find<Start>();
    start->eventLog = &eventLog;
    EXPECT_THAT(main.Result()->children().size(), 1);
    SceneObject::Make("Screens").MakePersistent();

    const auto green = world.AddScene("Green"), blue = world.AddScene("Blue"), again = world.AddScene("Green");
    Frames(1);
    EXPECT_TRUE(green.Result()->Find("Tree") && blue.Result()->Find("Wave"));
    EXPECT_FALSE(green.Result() == again.Result());
    EXPECT_EQ(world.Scenes().size(), 4);
    EXPECT_EQ(world.FindScene("Green"), green.Result());
    EXPECT_FALSE(world.FindScene("green"));
    world.SetActiveScene(*green.Result());
    EXPECT_EQ(Atmosphere::Get().fogEnd, 7);

    // Main is unloaded while one of its routines waits for a dialog.
    EXPECT_THROW(world.LoadScene("Mian"), ContentError);
    EXPECT_TRUE(world.FindScene("Main"));
    const auto dialog = start->dialog;
    const auto next = world.LoadScene("Blue");
    auto& early = SceneObject::Make("Early");
    SceneObject::Make("Later");
    dialog.Set();
    Frames(2);
    EXPECT_THAT(Take(), ElementsAre("closed"));
    EXPECT_FALSE(start);
    EXPECT_TRUE(world.root().Find("Screens"));
    EXPECT_THAT(world.Scenes(), ElementsAre(next.Result()));
    EXPECT_EQ(early.GetInParents<Component>().get(), nullptr);
    for (const auto* name : {"Early", "Later", "Wave"}) EXPECT_TRUE(next.Result()->Find(name)) << name;

    const auto lost = world.AddScene("Blue");
    Content::Get().CloseBundle("bundles/islands", true);
    Frames(1);
    EXPECT_THROW(lost.Result(), AbsentError);
}

} // namespace
