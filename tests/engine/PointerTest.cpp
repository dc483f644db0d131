#include "engine/input/DoubleTap.h"
#include "engine/stage/Collider.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "tests/Player.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct PointerTest : Player {
    std::vector<std::string> received;
    SceneObject& canvas = SceneObject::Make("Canvas");

    PointerTest() { canvas.Add<Canvas>(); }

    /// Makes a pointer target that records the events named in `types`: d(own), u(p), c(lick), (e)x(it), b(egin drag),
    /// m(ove), e(nd drag).
    SceneObject& Make(const std::string& name, SceneObject& parent, vec2 size, std::string_view types) {
        auto& object = SceneObject::Make(name, parent);
        object.size = size;
        object.Add<Image>().receivesPointer = true;
        RecordEvents(object, types);
        return object;
    }
    void RecordEvents(SceneObject& object, std::string_view types) {
        auto& target = object.Add<PointerTarget>();
        const std::pair<char, Event<const PointerEvent&>*> events[] = {
            {'d', &target.Pressed},   {'u', &target.Released}, {'c', &target.Clicked},  {'x', &target.Exited},
            {'b', &target.DragBegan}, {'m', &target.Dragged},  {'e', &target.DragEnded}};
        for (const auto& [letter, event] : events)
            if (types.contains(letter))
                target.Listen(*event,
                              [this, &object, letter](auto&) { received.push_back(object.name + "-" + letter); });
    }
    std::vector<std::string> TakeReceived() { return std::exchange(received, {}); }
};

TEST_F(PointerTest, PressBecomesAClickOrADrag) {
    Make("Card", canvas, {200, 300}, "ducxbme");
    Frame();
    Tap("Card", 0.05);
    EXPECT_THAT(TakeReceived(), ElementsAre("Card-d", "Card-u", "Card-c"));
    Tap("Card", 0.3);
    EXPECT_THAT(TakeReceived(), ElementsAre("Card-d", "Card-u", "Card-c"));
    Drag("Card", {30, 0}, 1 / 30.);
    EXPECT_THAT(TakeReceived(), ElementsAre("Card-d", "Card-b", "Card-m", "Card-u", "Card-e"));
}

TEST_F(PointerTest, DragCancelsAClickOnlyInsideAScrollView) {
    auto& list = SceneObject::Make("List", canvas);
    list.size = {400, 400};
    auto& content = SceneObject::Make("Content", list);
    content.size = {400, 900};
    list.Add<ScrollView>().content = content;
    for (auto* parent : {&canvas, &content}) {
        auto& object = Make(parent == &canvas ? "Alone" : "Row", *parent, {100, 100}, "");
        auto& button = object.Add<Button>();
        button.Listen(button.Clicked, [this, &object] { received.push_back(object.name); });
        object.position.x = parent == &canvas ? 500 : 0;
    }
    Frame();
    Drag("Alone", {0, 30}, 1 / 30.);
    EXPECT_THAT(TakeReceived(), ElementsAre("Alone"));
    const float before = content.position.y;
    Drag("Row", {0, 30}, 1 / 30.);
    EXPECT_THAT(TakeReceived(), IsEmpty());
    EXPECT_GT(content.position.y, before);
}

TEST_F(PointerTest, DragCancelsAClickOnACollider) {
    auto& camera = SceneObject::Make("Camera");
    camera.tag = "MainCamera";
    camera.position.z = -10;
    camera.Add<Camera>();
    auto& node = SceneObject::Make("Node");
    node.Add<BoxCollider>().size = vec3(4);
    RecordEvents(node, "dc");
    Frame();
    Tap("Node");
    EXPECT_THAT(TakeReceived(), ElementsAre("Node-d", "Node-c"));
    Drag("Node", {30, 0}, 1 / 30.);
    EXPECT_THAT(TakeReceived(), ElementsAre("Node-d"));
}

TEST_F(PointerTest, QuickTapsOnOneSpotAreNotForWhatHasOpened) {
    Make("Button", canvas, {400, 200}, "c");
    auto& dialog = Make("Dialog", canvas, {400, 200}, "");
    Make("Pay", dialog, {400, 200}, "c");
    const struct {
        double pause;
        float distance;
        bool opens, isTaken;
    } cases[] = {{0.2, 0, true, false},
                 {0.2, 50, true, false},
                 {0.2, 70, true, true},
                 {0.6, 0, true, true},
                 {0.2, 0, false, true}};
    for (const auto& [pause, distance, opens, isTaken] : cases) {
        Wait(1);
        dialog.SetActive(!opens);
        Frame();
        const vec2 place = ScreenCenter(canvas);
        const auto tap = [&](vec2 at) {
            TapAt(at);
            return TakeReceived();
        };
        tap(place);
        dialog.SetActive(true);
        if (opens) IgnoreDoubleTap(dialog);
        Wait(pause);
        EXPECT_EQ(tap(place + vec2(distance, 0)).size(), isTaken) << pause << " s, " << distance;
        if (isTaken) continue;
        Wait(0.4);
        EXPECT_THAT(tap(place), IsEmpty()) << "the third tap of a slow triple tap comes too early as well";
        Wait(0.45);
        EXPECT_THAT(tap(place), Not(IsEmpty())) << "the player keeps tapping";
    }
}

TEST_F(PointerTest, PressIsNotForWhatThePlayerDidNotSeeBecauseFramesAreSlow) {
    auto& button = Make("Button", canvas, {400, 200}, "c");
    auto& dialog = Make("Dialog", canvas, {400, 200}, "c");
    const auto opening = button.Get<PointerTarget>()->Clicked.Subscribe([&](auto&) {
        dialog.SetActive(true);
        IgnoreDoubleTap(dialog);
    });
    for (const double pause : {0.1, 0.7}) { // a triple tap, and one by a player who grows impatient
        dialog.SetActive(false);
        Frame();
        TapDuringSlowFrames(TapPoint("Button"), 3, pause);
        EXPECT_THAT(TakeReceived(), ElementsAre("Button-c")) << pause;
        Tap("Dialog");
        EXPECT_THAT(TakeReceived(), ElementsAre("Dialog-c"));
    }
}

TEST_F(PointerTest, ReleaseOutsideTheTargetDoesNotClick) {
    Make("Button", canvas, {200, 100}, "ducx");
    Frame();
    const vec2 at = TapPoint("Button"), outside = at + vec2(300, 0);
    Touch(Touch::Phase::Began, at);
    Touch(Touch::Phase::Moved, outside);
    Touch(Touch::Phase::Ended, outside);
    EXPECT_THAT(TakeReceived(), ElementsAre("Button-d", "Button-x", "Button-u"));
}

TEST_F(PointerTest, FingerThatComesBackToTheTargetClicks) {
    Make("Button", canvas, {200, 100}, "ducx");
    Frame();
    const vec2 at = TapPoint("Button");
    Touch(Touch::Phase::Began, at);
    for (const vec2 place : {at + vec2(300, 0), at}) Touch(Touch::Phase::Moved, place);
    Touch(Touch::Phase::Ended, at);
    EXPECT_THAT(TakeReceived(), ElementsAre("Button-d", "Button-x", "Button-u", "Button-c"));
}

TEST_F(PointerTest, LosingThePressedTargetSendsExitAndNoClick) {
    auto& button = Make("Button", canvas, {200, 100}, "ducx");
    Frame();
    const vec2 at = TapPoint("Button");
    const std::function<void()> removals[] = {[&] { button.SetActive(false); },
                                              [&] { button.Get<PointerTarget>()->SetEnabled(false); },
                                              [&] { button.Destroy(); }};
    for (const auto& remove : removals) {
        button.SetActive(true);
        button.Get<PointerTarget>()->SetEnabled(true);
        Touch(Touch::Phase::Began, at);
        remove();
        Input::Get().Report({0, Touch::Phase::Ended, at});
        Frame();
        EXPECT_THAT(TakeReceived(), ElementsAre("Button-d", "Button-x"));
    }
}

TEST_F(PointerTest, EventsBubbleToTheNearestHandler) {
    auto& screen = Make("Screen", canvas, {1000, 800}, "dc");
    auto& panel = Make("Panel", screen, {400, 400}, "c");
    auto& transparent = SceneObject::Make("Glass", panel);
    transparent.size = {400, 400};
    transparent.Add<Image>(); // does not receive the pointer
    Frame();
    Tap("Panel");
    EXPECT_THAT(TakeReceived(), ElementsAre("Screen-d", "Panel-c"));
}

TEST_F(PointerTest, TwoFingersPressIndependently) {
    auto& screen = Make("Screen", canvas, {1000, 800}, "dc");
    Make("Panel", screen, {400, 400}, "c");
    auto& other = Make("Other", canvas, {100, 100}, "c");
    other.position.x = -700;
    Frame();
    const vec2 first = TapPoint("Panel"), second = TapPoint("Other");
    Touch(Touch::Phase::Began, first, 1);
    Touch(Touch::Phase::Began, second, 2);
    Touch(Touch::Phase::Ended, second, 2);
    Touch(Touch::Phase::Ended, first, 1);
    EXPECT_THAT(TakeReceived(), ElementsAre("Screen-d", "Other-c", "Panel-c"));
}

TEST_F(PointerTest, FingerWhoseEndWasNotReportedTapsAgain) {
    Make("Button", canvas, {100, 100}, "c");
    Frame();
    Touch(Touch::Phase::Began, TapPoint("Button"));
    Frame();
    Tap("Button");
    EXPECT_THAT(TakeReceived(), ElementsAre("Button-c"));
}

TEST_F(PointerTest, HitTestFindsTheTopmostEnabledCanvas) {
    auto& screen = Make("Screen", canvas, {1000, 800}, "dc");
    Make("Panel", screen, {400, 400}, "c");
    Frame();
    const vec2 first = TapPoint("Panel");
    auto& above = SceneObject::Make("Above");
    above.Add<Canvas>().order = 1;
    Make("Cover", above, {1000, 1000}, "c");
    Frame();
    EXPECT_EQ(HitTest(first).object->name, "Cover");
    above.Get<Canvas>()->SetEnabled(false);
    EXPECT_EQ(HitTest(first).object->name, "Panel");
}

TEST_F(PointerTest, HitTestMissesWhatAMaskHides) {
    auto& window = SceneObject::Make("Window", canvas);
    window.size = {400, 200};
    window.Add<Mask>();
    Make("Row", window, {400, 100}, "c").position.y = 90;
    Frame();
    const vec2 middle = TapPoint("Row");
    EXPECT_TRUE(HitTest(middle).object);
    EXPECT_FALSE(HitTest(middle + vec2(0, 30)).object);
}

TEST_F(PointerTest, HitTestWorksInEveryCanvasMode) {
    auto& camera = SceneObject::Make("Camera");
    camera.tag = "MainCamera";
    camera.position = {3, 2, -10}, camera.angles = {10, 30, 0};
    camera.Add<Camera>();
    auto& settings = *canvas.Get<Canvas>();
    Make("Corner", canvas, {100, 100}, "c").position = {800, 400, 0};
    Frame();
    const vec2 overlayPoint = TapPoint("Corner");
    settings.mode = Canvas::Mode::Camera; // fills the camera's view
    Frame();
    EXPECT_NEAR(glm::distance(TapPoint("Corner"), overlayPoint), 0, 0.1f);
    Tap("Corner");
    settings.mode = Canvas::Mode::Scene; // in front of the camera, at an angle
    canvas.scale = vec3(0.002f);
    canvas.SetWorldPosition(Camera::Main()->ScreenToWorld({960, 540, 5}));
    canvas.angles = {0, 70, 0};
    Frame();
    EXPECT_LT(TapPoint("Corner").x, overlayPoint.x);
    Tap("Corner");
    EXPECT_THAT(TakeReceived(), ElementsAre("Corner-c", "Corner-c"));
}

TEST_F(PointerTest, ClickListenerMayResubscribeDuringTheClick) {
    Make("Screen", canvas, {1000, 800}, "dc");
    auto& object = Make("Buy", canvas, {200, 100}, "");
    auto& button = object.Add<Button>();
    Subscription once;
    const auto listen = [&](auto& self) -> void {
        once = button.Clicked.Subscribe([&] {
            received.push_back("bought");
            once.End();
            self(self);
        });
    };
    listen(listen);
    Frame();
    Tap("Buy");
    Submit(object);
    EXPECT_THAT(TakeReceived(), ElementsAre("bought", "bought"));
}

TEST_F(PointerTest, NonInteractableButtonConsumesThePress) {
    Make("Screen", canvas, {1000, 800}, "dc");
    auto& object = Make("Buy", canvas, {200, 100}, "");
    auto& button = object.Add<Button>();
    button.Listen(button.Clicked, [this] { received.push_back("bought"); });
    button.interactable = false;
    Frame();
    Tap("Buy");
    Submit(object);
    EXPECT_THAT(TakeReceived(), IsEmpty());
}

} // namespace
