#pragma once
#include "common/tasks/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/textures/Texture.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/WorldTest.h"
#include <source_location>

namespace Engine {

/// A fixture that drives the UI as a player does. Objects are identified by their label's text or by their name.
///
///     TEST_F(Player, StaysInTheBattle) {
///         Tap("Leave");
///         Wait(0.5);
///         Picture("question");
///         Tap("Stay");
///     }
///
/// Time advances in fixed frames, and never while a worker is busy.
struct Player : WorldTest {
    using Caller = std::source_location; // a failure names the line of the test

    ManualClock clock{DateTime(2030, 1, 1)};
    ClockScope clockScope{clock};
    int pointer = 0;                              // the finger that taps and drags
    std::vector<std::string> openedUrls;          // in place of a browser
    std::function<void(double seconds)> runFrame; // in place of `World::Frame`, for a benchmark that times it

    Player();
    void Frame(double seconds = 1 / 30.);
    void Wait(double seconds);
    /// Runs frames until the condition holds; fails after the timeout.
    template <std::predicate F> void WaitUntil(std::string_view what, F condition, double seconds = 120) {
        for (const double end = world.realTime + seconds; !condition(); Frame())
            if (world.realTime > end) return ADD_FAILURE() << "Timed out waiting until " << what, void();
    }
    void WaitFor(std::string_view what, double seconds = 120);
    template <class T> T Await(const Task<T>& task) {
        WaitUntil("a task ends", [&] { return task.done(); });
        return task.Result();
    }

    /// From now on taps, drags and pinches come from the mouse instead of fingers.
    void UseMouse() { pointer = Input::MouseFinger; }
    /// Reports a touch event and runs one frame.
    void Touch(Touch::Phase phase, vec2 pixel) { Touch(phase, pixel, pointer); }
    void Touch(Touch::Phase phase, vec2 pixel, int finger);
    void Tap(std::string_view what, double seconds = 0.05, Caller at = Caller::current());
    /// Taps, and waits until what it opens or closes stands still.
    void TapAndWait(std::string_view what, double seconds = 0.7, Caller at = Caller::current());
    /// Taps whatever is there.
    void TapAt(vec2 pixel, double seconds = 0);
    /// Taps while the machine is so busy that each frame takes more than a second.
    void TapDuringSlowFrames(vec2 pixel, int times = 1, double pause = 0.1);
    void Drag(std::string_view what, vec2 delta, double seconds = 0.2);
    void DragFrom(vec2 pixel, vec2 delta, double seconds = 0.2);
    /// Moves two fingers, side by side around `center`, from one distance between them to another. With the mouse the
    /// second finger is the mirror image that the Control key adds.
    void Pinch(vec2 center, float from, float to, double seconds = 0.2);
    void Type(const std::string& text);
    void Press(Key key);

    /// How often the sound event was posted, among the last 200 entries of the sound engine's log.
    static int TimesHeard(const std::string& event);
    bool Sees(std::string_view what);
    void See(std::string_view what);
    /// Saves a screenshot to `build/pictures/`.
    void Picture(const std::string& name);
    /// Saves `frames` screenshots as one picture, and lets time pass between them.
    void Strip(const std::string& name, int frames, double secondsBetween);
    /// Keeps a screenshot for `SaveStrip`, which saves all that were kept as one picture.
    void AddToStrip();
    void SaveStrip(const std::string& name);
    /// Runs a frame, so that the layout follows.
    void SetScreenSize(vec2 pixels);

    /// The first visible match; canvases are searched before the scene.
    Ref<SceneObject> Find(std::string_view what);
    static vec2 ScreenCenter(SceneObject& object); // in pixels
    /// The screen centre of the named object. Fails if another object covers it.
    vec2 TapPoint(std::string_view what);

private:
    std::vector<Texture> _strip;
};

} // namespace Engine
