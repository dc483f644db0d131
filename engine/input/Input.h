#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Math.h"
#include <deque>
#include <string>
#include <vector>

namespace Engine {

struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended, Canceled };
    int finger = 0;
    Phase phase = Phase::Began;
    vec2 position{0};
    bool operator==(const Touch&) const = default;
};

enum class Key { Backspace = 8, Enter = 13, Escape = 27 };

/// What fingers, mouse and keys have done since the last frame. Positions are pixels from the lower left corner.
class Input {
public:
    static Input& Get();
    static constexpr int Mouse = 100; // the finger that its left button stands for

    /// Those on the screen and those that have just left it, by finger; also where they lie on a button.
    std::vector<Touch> touches;
    struct {
        vec2 position{0};
        bool pressed = false, held = false, released = false; // the left button; the first and last for one frame
        float wheel = 0;                                      // notches away from the player
    } mouse;
    bool control = false;  // the left key is held
    std::vector<Key> keys; // pressed in this frame
    std::string typed;
    bool Pressed(Key key) const;

    // ---- what the system or a test reports; it counts from the next frame on
    void Report(const Touch& touch) { _reported.push_back(touch); }
    void Report(Key key) { _keys.push_back(key); }
    void ReportText(const std::string& text) { _typed += text; }
    void ReportWheel(float notches) { _wheel += notches; }

    /// Begins a frame. The shortest tap takes two: one in which the finger comes, one in which it goes.
    void Advance();

private:
    std::deque<Touch> _reported;
    std::vector<Key> _keys;
    std::string _typed;
    float _wheel = 0;
};

} // namespace Engine
