#include "engine/input/Input.h"
#include "common/tasks/Clock.h"
#include "engine/frame/World.h"
#include <algorithm>
#include <utility>

namespace Engine {

using Phase = Touch::Phase;

Input& Input::Get() { return World::Get().Singleton<Input>(); }

bool Input::Pressed(Key key) const { return std::ranges::find(keys, key) != keys.end(); }

static bool HasEnded(const Touch& touch) { return touch.phase == Phase::Ended || touch.phase == Phase::Canceled; }

static bool IsLetter(Key key) { return int(key) >= 'a' && int(key) <= 'z'; }

double Input::Now() { return std::chrono::duration<double>(Common::DateTimeProvider::Current().Elapsed()).count(); }

void Input::Report(Touch touch, double age) {
    touch.time = Now() - age;
    _pendingTouches.push_back(touch);
}

void Input::Report(Key key) {
    if (_pendingComposition.empty()) _pendingKeys.push_back(key);
}

void Input::ReportText(const std::string& text) {
    _pendingText += text;
    _pendingComposition.clear();
}

void Input::ReportFocusLost() {
    auto known = touches;
    known.insert(known.end(), _pendingTouches.begin(), _pendingTouches.end());
    for (const auto& touch : known)
        if (touch.finger != MouseFinger) Report({touch.finger, Phase::Canceled, touch.position});
    ReportText(_pendingComposition);
}

void Input::Advance() {
    keys.clear();
    keys.swap(_pendingKeys);
    if (std::exchange(_editing, false))
        std::erase_if(keys, IsLetter);
    else
        _pendingComposition.clear(); // the input method does not report that it has dropped it
    typedText.clear();
    typedText.swap(_pendingText);
    composition = _pendingComposition;
    mouse.wheel = std::exchange(_pendingWheel, 0);
    std::erase_if(touches, HasEnded);
    for (auto& touch : touches) touch.phase = Phase::Stationary;

    // Stop at the second event of a touch that began or ended in this frame; the rest waits for the next one.
    const auto findTouch = [&](int finger) { return std::ranges::find(touches, finger, &Touch::finger); };
    for (; !_pendingTouches.empty(); _pendingTouches.pop_front()) {
        const auto& next = _pendingTouches.front();
        const auto touch = findTouch(next.finger);
        if (touch == touches.end()) {
            if (next.phase == Phase::Began)
                touches.insert(std::ranges::upper_bound(touches, next.finger, {}, &Touch::finger), next);
        } else if (touch->phase == Phase::Began || HasEnded(*touch)) {
            break;
        } else if (next.phase == Phase::Began) { // the system has kept its end to itself
            touch->phase = Phase::Canceled;
            break;
        } else {
            *touch = next;
        }
    }
    time = _pendingTouches.empty() ? Now() : _pendingTouches.front().time;
    for (auto& touch : touches)
        if (touch.phase == Phase::Stationary) touch.time = time;

    const auto mouseTouch = findTouch(MouseFinger);
    if (mouseTouch != touches.end()) mouse.position = mouseTouch->position;
    mouse.pressed = mouseTouch != touches.end() && mouseTouch->phase == Phase::Began;
    mouse.released = mouseTouch != touches.end() && HasEnded(*mouseTouch);
    mouse.held = mouseTouch != touches.end() && !mouse.released;
}

} // namespace Engine
