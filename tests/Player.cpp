#include "tests/Player.h"
#include "common/tasks/MainQueue.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Device.h"
#include "engine/input/Pointer.h"
#include "engine/render/Screen.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include <filesystem>

namespace Engine {

Player::Player() {
    Device::SetUrlOpener([this](const std::string& address) { return openedUrls.push_back(address), true; });
}

static TimeSpan ToSpan(double seconds) {
    return std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(seconds));
}

void Player::Frame(double seconds) {
    MainQueue::Current().WaitForWorkers();
    clock.Advance(ToSpan(seconds));
    runFrame ? runFrame(seconds) : world.Frame(seconds);
    MainQueue::Current().WaitForWorkers(); // the test may now read what they write, such as a battle's state
}

void Player::Wait(double seconds) {
    for (const double end = world.realTime + seconds - 1e-6; world.realTime < end;) Frame();
}

void Player::WaitFor(std::string_view what, double seconds) {
    WaitUntil(std::string(what) + " is visible", [&] { return Sees(what); }, seconds);
}

void Player::Touch(Touch::Phase phase, vec2 pixel, int finger) {
    Input::Get().Report({finger, phase, pixel});
    Frame();
}

void Player::Tap(std::string_view what, double seconds, Caller at) {
    const testing::ScopedTrace caller(at.file_name(), int(at.line()), "this tap");
    TapAt(TapPoint(what), seconds);
}

void Player::TapAndWait(std::string_view what, double seconds, Caller at) {
    Tap(what, 0.05, at);
    Wait(seconds);
}

void Player::TapAt(vec2 pixel, double seconds) {
    Touch(Touch::Phase::Began, pixel);
    Wait(seconds);
    Touch(Touch::Phase::Ended, pixel);
}

void Player::TapDuringSlowFrames(vec2 pixel, int times, double pause) {
    for (int i = 0; i < times; ++i)
        for (const auto& [phase, seconds] : {std::pair(Touch::Phase::Began, 0.05), {Touch::Phase::Ended, pause}}) {
            Input::Get().Report({pointer, phase, pixel});
            clock.Advance(ToSpan(seconds));
        }
    for (int i = 0; i < times * 2; ++i) Frame(1.2); // each delivers one press or release
}

void Player::Drag(std::string_view what, vec2 delta, double seconds) { DragFrom(TapPoint(what), delta, seconds); }

void Player::DragFrom(vec2 from, vec2 delta, double seconds) {
    Touch(Touch::Phase::Began, from);
    const int steps = std::max(1., seconds * 30);
    for (int i = 1; i <= steps; ++i) Touch(Touch::Phase::Moved, from + delta * (float(i) / steps));
    Touch(Touch::Phase::Ended, from + delta);
}

void Player::Pinch(vec2 center, float from, float to, double seconds) {
    auto& input = Input::Get();
    const bool byMouse = pointer == Input::MouseFinger;
    if (byMouse) { // a click sets the point that the mouse is mirrored around
        input.controlHeld = true;
        TapAt(center);
    }
    const auto report = [&](Touch::Phase phase, float distance) {
        const vec2 offset(distance / 2, 0);
        if (!byMouse) input.Report({pointer + 1, phase, center - offset});
        Touch(phase, center + offset);
    };
    report(Touch::Phase::Began, from);
    const int steps = std::max(1., seconds * 30);
    for (int i = 1; i <= steps; ++i) report(Touch::Phase::Moved, glm::mix(from, to, float(i) / steps));
    input.controlHeld = false;
    report(Touch::Phase::Ended, to);
}

void Player::Type(const std::string& text) {
    Input::Get().ReportText(text);
    Frame();
}

void Player::Press(Key key) {
    Input::Get().Report(key);
    Frame();
}

int Player::TimesHeard(const std::string& event) {
    return int(std::ranges::count_if(SoundEngine::Get().logEntries(),
                                     [&](const auto& line) { return line.starts_with(event + " on"); }));
}

bool Player::Sees(std::string_view what) { return bool(Find(what)); }

void Player::See(std::string_view what) { EXPECT_TRUE(Sees(what)) << what << " is not visible"; }

static std::string PictureFile(const std::string& name) {
    const std::filesystem::path folder = "build/pictures";
    create_directories(folder);
    return folder / (name + ".png");
}

void Player::Picture(const std::string& name) { Screen::Get().Save(PictureFile(name)); }

void Player::Strip(const std::string& name, int frames, double secondsBetween) {
    for (int i = 0; i < frames; ++i) {
        if (i > 0) Wait(secondsBetween);
        AddToStrip();
    }
    SaveStrip(name);
}

void Player::AddToStrip() { _strip.push_back(Screen::Get().Capture()); }

void Player::SaveStrip(const std::string& name) { SavePng(ContactSheet(std::exchange(_strip, {})), PictureFile(name)); }

void Player::SetScreenSize(vec2 pixels) {
    Screen::Get().SetSize(pixels);
    Frame();
}

Ref<SceneObject> Player::Find(std::string_view what) {
    Ref<SceneObject> found;
    const auto visit = [&](SceneObject& object) {
        if (found || !object.active() || object.alpha <= 0) return false;
        const auto label = object.Get<Label>();
        if (object.name == what || (label && label->running() && label->text == what)) found = object;
        return !found;
    };
    for (auto* canvas : CanvasesTopFirst()) canvas->object().Visit(visit);
    if (!found) world.root().Visit(visit);
    return found;
}

vec2 Player::ScreenCenter(SceneObject& object) {
    const auto canvas = object.GetInParents<Canvas>();
    const auto camera = canvas ? canvas->RenderCamera() : Camera::Main();
    const vec3 center = object.ToWorld(vec3(object.rect().center(), 0));
    return camera ? vec2(camera->WorldToScreen(center)) : vec2(center);
}

vec2 Player::TapPoint(std::string_view what) {
    const auto object = Find(what);
    if (!object) {
        ADD_FAILURE() << what << " is not visible";
        return vec2(-1);
    }
    const vec2 pixel = ScreenCenter(*object);
    const auto hit = HitTest(pixel).object;
    EXPECT_TRUE(hit && (hit->IsInSubtreeOf(*object) || object->IsInSubtreeOf(*hit)))
        << what << " is covered by " << (hit ? hit->name : "nothing that receives the pointer");
    return pixel;
}

} // namespace Engine
