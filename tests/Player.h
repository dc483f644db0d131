#pragma once
#include "common/tasks/Clock.h"
#include "common/tasks/MainQueue.h"
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/render/Screen.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "tests/engine/WorldTest.h"
#include <filesystem>

namespace Engine {

/// Plays as a player does, by what can be seen. A thing is called by its text or by the name of its object.
///
///     TEST_F(Player, StaysInTheBattle) {
///         Tap("Leave");
///         Wait(0.5);
///         Picture("question");
///         Tap("Stay");
///     }
///
/// Time passes in frames, and never while a worker is busy.
struct Player : WorldTest {
    ManualClock clock{DateTime(2030, 1, 1)};
    ClockScope programClock{clock};

    void Frame() {
        constexpr double Seconds = 1 / 30.;
        MainQueue::Current().WaitForWorkers();
        clock.Advance(std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(Seconds)));
        world.Frame(Seconds);
    }
    void Wait(double seconds) {
        for (const double end = world.realTime + seconds - 1e-6; world.realTime < end;) Frame();
    }
    /// Waits for something to happen, and fails when it takes too long.
    template <std::predicate F> void WaitUntil(std::string_view what, F happened, double seconds = 120) {
        for (const double end = world.realTime + seconds; !happened(); Frame())
            if (world.realTime > end) return ADD_FAILURE() << "Waited in vain until " << what, void();
    }
    void WaitFor(std::string_view what, double seconds = 120) {
        WaitUntil(std::string(what) + " is to be seen", [&] { return Sees(what); }, seconds);
    }
    template <class T> T Await(const Task<T>& task) {
        WaitUntil("a task ends", [&] { return task.done(); });
        return task.Result();
    }

    /// A finger, or the next one, does something, and a frame passes.
    void Touch(Touch::Phase phase, vec2 pixel, int finger = 0) {
        Input::Get().Report({finger, phase, pixel});
        Frame();
    }
    void Tap(std::string_view what, double seconds = 0.05) {
        const vec2 at = Reach(what);
        Touch(Touch::Phase::Began, at);
        Wait(seconds);
        Touch(Touch::Phase::Ended, at);
    }
    void Drag(std::string_view what, vec2 way, double seconds = 0.2) {
        const vec2 from = Reach(what);
        Touch(Touch::Phase::Began, from);
        const int steps = std::max(1., seconds * 30);
        for (int i = 1; i <= steps; ++i) Touch(Touch::Phase::Moved, from + way * (float(i) / steps));
        Touch(Touch::Phase::Ended, from + way);
    }
    void Type(const std::string& text) {
        Input::Get().ReportText(text);
        Frame();
    }
    void Press(Key key) {
        Input::Get().Report(key);
        Frame();
    }

    bool Sees(std::string_view what) { return bool(Find(what)); }
    void See(std::string_view what) { EXPECT_TRUE(Sees(what)) << what << " is not to be seen"; }
    /// Draws what the last frame left into `build/pictures/`.
    void Picture(const std::string& name) {
        const std::filesystem::path folder = "build/pictures";
        create_directories(folder);
        Screen::Get().Save(folder / (name + ".png"));
    }

    /// The first that can be seen, on canvases before the scene.
    Ref<SceneObject> Find(std::string_view what) {
        Ref<SceneObject> found;
        const auto look = [&](SceneObject& object) {
            if (found || !object.active() || object.alpha <= 0) return false;
            const auto label = object.Get<Label>();
            if (object.name == what || (label && label->running() && label->text == what)) found = object;
            return !found;
        };
        for (auto* canvas : CanvasesFromTop()) canvas->object().Visit(look);
        if (!found) world.root().Visit(look);
        return found;
    }
    static vec2 Middle(SceneObject& object) { // in pixels
        const auto canvas = object.GetAbove<Canvas>();
        const auto camera = canvas ? canvas->SeenBy() : Camera::Main();
        const vec3 middle = object.ToWorld(vec3(object.rect().center(), 0));
        return camera ? vec2(camera->WorldToScreen(middle)) : vec2(middle);
    }
    /// The same for what is called like that. Fails when something else lies over it.
    vec2 Reach(std::string_view what) {
        const auto object = Find(what);
        if (!object) {
            ADD_FAILURE() << what << " is not to be seen";
            return vec2(-1);
        }
        const vec2 pixel = Middle(*object);
        const auto under = Under(pixel).object;
        EXPECT_TRUE(under && (under->IsBelow(*object) || object->IsBelow(*under)))
            << what << " is covered by " << (under ? under->name : "nothing that takes a finger");
        return pixel;
    }
};

} // namespace Engine
