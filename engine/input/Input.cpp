#include "engine/input/Input.h"
#include "engine/frame/World.h"
#include <algorithm>

namespace Engine {

using Phase = Touch::Phase;

Input& Input::Get() { return World::Get().Part<Input>(); }

bool Input::Pressed(Key key) const { return std::ranges::find(keys, key) != keys.end(); }

static bool Gone(const Touch& touch) { return touch.phase == Phase::Ended || touch.phase == Phase::Canceled; }

void Input::Advance() {
    keys.clear();
    keys.swap(_keys);
    typed.clear();
    typed.swap(_typed);
    mouse.wheel = std::exchange(_wheel, 0);
    std::erase_if(touches, Gone);
    for (auto& touch : touches) touch.phase = Phase::Stationary;

    // Up to where a finger that has just come or gone does more.
    const auto known = [&](int finger) { return std::ranges::find(touches, finger, &Touch::finger); };
    for (; !_reported.empty(); _reported.pop_front()) {
        const auto& next = _reported.front();
        const auto touch = known(next.finger);
        if (touch == touches.end()) {
            if (next.phase == Phase::Began)
                touches.insert(std::ranges::upper_bound(touches, next.finger, {}, &Touch::finger), next);
        } else if (touch->phase == Phase::Began || Gone(*touch)) {
            break;
        } else {
            *touch = next;
        }
    }

    const auto left = known(Mouse);
    mouse.pressed = left != touches.end() && left->phase == Phase::Began;
    mouse.released = left != touches.end() && Gone(*left);
    mouse.held = left != touches.end() && !mouse.released;
}

} // namespace Engine
