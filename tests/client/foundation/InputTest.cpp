/*
 * Feeds simulated touches, mouse input and pointer events to the input classes and compares what
 * they report with the expected sequence. Most tests subscribe small recorders that append to a
 * shared log, and Take() hands over what has gathered since the last call, so the order of the
 * checks matters. The tests go from raw touch tracking and pinches, through the debug view, to
 * telling clicks, drags, holds and long presses apart.
 */
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/foundation/input/DebugInputView.h"
#include "client/foundation/input/InputHandler.h"
#include "client/foundation/input/UIClickDetector.h"
#include "client/foundation/scenes/ISceneService.h"
#include "engine/assets/Content.h"
#include "tests/client/Game.h"
#include "tests/client/ScreensTest.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {
using testing::ElementsAre, testing::IsEmpty;
using Phase = Touch::Phase;

struct InputTest : ScreensTest {
    std::vector<Subscription> listening;
    // Logs a sign and the finger number, so finger 2 going down gives "+2" and its release "-2".
    // The subscriptions are kept in the fixture, since dropping them would end the recording.
    void RecordTouches(IInputHandler& input) {
        const auto note = [this](const char* sign) {
            return
                [this, sign](const Engine::Touch& touch) { eventLog.push_back(sign + std::to_string(touch.finger)); };
        };
        listening.push_back(input.OnTouchAdd.Subscribe(note("+")));
        listening.push_back(input.OnTouchRemove.Subscribe(note("-")));
    }
};

TEST_F(InputTest, TouchesAreTrackedUnlessInputIsBlocked) {
    auto& input = container.Get<IInputHandler>();
    RecordTouches(input);
    Touch(Phase::Began, {500, 500}, 2);
    Touch(Phase::Began, {900, 500}, 1);
    Touch(Phase::Moved, {800, 500}, 1);
    EXPECT_THAT(Take(), ElementsAre("+2", "+1"));
    // The move added nothing to the log, as only additions and removals are recorded, but it did
    // update the stored position.
    EXPECT_EQ(input.CurrentTouches[1].position, vec2(800, 500));
    {
        // Input is blocked for as long as this object lives, so the closing brace of the block is
        // what lifts it.
        const UiBaseDisplay waiting(UiId::SpinnerOverlay);
        Touch(Phase::Ended, {500, 500}, 2);
        Frame();
        EXPECT_THAT(Take(), IsEmpty());
    }
    // The release of finger 2 happened while input was blocked. It is not lost but reported in the
    // first frame afterwards, which leaves finger 1 alone.
    Frame();
    EXPECT_THAT(Take(), ElementsAre("-2"));
    EXPECT_EQ(input.CurrentTouches.size(), 1);

    Write("scenes/Empty", "{}");
    container.Get<ISceneService>().LoadScene("Empty");
    // Finger 1 was never released; loading a scene is what clears it.
    EXPECT_THAT(input.CurrentTouches, IsEmpty());

    signals.Fire(Gateway::HttpClientErrorSignal{});
    Wait(0.1);
    Touch(Phase::Began, {500, 500}, 3);
    // After the connection error a new touch is ignored, just as under the spinner.
    EXPECT_THAT(Take(), IsEmpty());
}

struct DesktopInputTest : GameplayTest {
    /// The distance between the two fingers in each frame of a pinch.
    std::vector<float> Distances(float from, float to) {
        const auto& input = GetService<IInputHandler>();
        std::vector<float> distances;
        // Samples once per tick, and only while exactly two touches exist, so frames before and
        // after the pinch add nothing. The subscription ends with this function, as the lambda
        // refers to its locals.
        const auto watching = world.Ticked.Subscribe([&] {
            const auto& touches = input.CurrentTouches;
            if (touches.size() == 2) distances.push_back(std::abs(touches[0].position.x - touches[1].position.x));
        });
        Pinch({600, 400}, from, to, 2.5 / 30);
        EXPECT_THAT(input.CurrentTouches, IsEmpty());
        return distances;
    }
};

TEST_F(DesktopInputTest, PinchesByFingersAndByMouse) {
    Begin();
    EXPECT_THAT(Distances(100, 300), ElementsAre(100, 200, 300));
    UseMouse(); // the first click puts both fingers on the centre; the second press mirrors at once
    EXPECT_THAT(Distances(100, 300), ElementsAre(0, 100, 200, 300));
}

TEST_F(DesktopInputTest, DebugViewRemovesItself) {
    Begin();
    EXPECT_THAT(world.FindAll<DebugInputView>(), IsEmpty());
}

TEST_F(DesktopInputTest, DebugViewMarksTouchesIfItIsKept) {
    const TempContent content;
    // Moves the packaged view aside so that the replacement can build on it and change nothing but
    // "removed". This has to happen before Begin().
    rename(content.path / "resources/UI/DebugInputView.json", content.path / "Original.json");
    content.Write("resources/UI/DebugInputView", R"({ "use": "Original", "removed": false })");
    Begin();
    UseMouse();
    Touch(Phase::Began, {600, 400});
    Touch(Phase::Moved, {640, 420});
    // The marker must have followed the finger from (600, 400) to (640, 420); half a unit is
    // allowed for rounding.
    EXPECT_LT(glm::distance(ScreenCenter(*Find("Touch 100")), vec2(640, 420)), 0.5f);
    Touch(Phase::Ended, {640, 420});
    Frame();
    EXPECT_FALSE(Sees("Touch 100"));
}

TEST_F(InputTest, ClickDetectorTellsClicksFromDrags) {
    Write("Pad", R"({ "Canvas": {}, "children": [ { "name": "Pad", "size": [400, 400], "UIClickDetector": {},
                      "Image": { "sprite": "shade", "receivesPointer": true } } ], "name": "Pads" })");
    // The detector sits on the child "Pad", not on the copied root "Pads", hence the search among
    // the children.
    auto& pad = *Copy(Content::Get().Template("Pad")).GetInChildren<UIClickDetector>();
    // The inner lambda takes any arguments, so one recorder fits callbacks with different
    // signatures.
    const auto note = [this](const char* name) { return [=, this](auto...) { eventLog.emplace_back(name); }; };
    listening.push_back(pad.PointerDownCallback.Subscribe(note("down")));
    listening.push_back(pad.PointerUpCallback.Subscribe(note("up")));
    listening.push_back(pad.ClickCallback.Subscribe(note("click")));
    listening.push_back(pad.BeginDraggingCallback.Subscribe(note("begin")));
    listening.push_back(pad.EndDraggingCallback.Subscribe(note("end")));
    vec2 moved(0);
    listening.push_back(pad.DragCallback.Subscribe([&](vec2 delta) { moved += delta; }));
    Frame();
    Tap("Pad");
    EXPECT_THAT(Take(), ElementsAre("down", "up", "click"));
    Drag("Pad", {80, 0}, 2.5 / 30);
    // A drag gives no "click", and "up" arrives before "end".
    EXPECT_THAT(Take(), ElementsAre("down", "begin", "up", "end"));
    // The deltas are summed, so the check holds however many frames the 80 units are spread over.
    EXPECT_EQ(moved, vec2(80, 0));
}

TEST_F(InputTest, CharacterDistinguishesTapHoldAndLongPress) {
    auto& hero = SceneObject::Make("Hero").Add<CharacterInputEventHandler>();
    hero.OnClickCallback = {hero, [this] { eventLog.push_back("tap"); }};
    hero.OnPointer(PointerEventType::Click, {});
    EXPECT_THAT(Take(), ElementsAre("tap"));
    hero.OnHoldCallback = {hero, [this] { eventLog.push_back("hold"); }};
    hero.OnLongPressCallback = {hero, [this] { eventLog.push_back("long press"); }};
    hero.OnPointer(PointerEventType::Down, {});
    Wait(3);
    // Keeping the pointer down without dragging counts as a long press and does not also trigger
    // the hold.
    EXPECT_THAT(Take(), ElementsAre("long press"));
    hero.OnPointer(PointerEventType::Up, {});
    // The second round shows that ending a drag resets the timing and lets the hold fire again.
    for (int drag = 0; drag < 2; ++drag) {
        hero.OnPointer(PointerEventType::BeginDrag, {});
        // After 1.9 seconds of dragging there is no hold yet; 0.2 later, at 2.1, there is. The
        // threshold lies between the two and is only noticed when a drag event arrives.
        Wait(1.9);
        hero.OnPointer(PointerEventType::Drag, {});
        EXPECT_THAT(Take(), IsEmpty());
        Wait(0.2);
        for (int i = 0; i < 3; ++i) hero.OnPointer(PointerEventType::Drag, {});
        // Three drag events past the threshold still give a single hold.
        EXPECT_THAT(Take(), ElementsAre("hold"));
        hero.OnPointer(PointerEventType::EndDrag, {});
    }
}

} // namespace Korvane::Client
