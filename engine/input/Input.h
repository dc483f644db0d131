#pragma once
#include "common/json/Describe.h"
#include "engine/math/Math.h"
#include <deque>
#include <string>
#include <vector>

namespace Engine {

struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended, Canceled };
    int finger = 0;
    Phase phase = Phase::Began;
    vec2 position{0};
    double time = 0; // when it happened, by `Input::time`
    bool operator==(const Touch&) const = default;
};

/// The letters are shortcuts: they are not reported while a text field is being edited.
enum class Key { Backspace = 8, Enter = 13, Escape = 27, C = 'c', H = 'h', O = 'o', T = 't', V = 'v' };

/// The touch, mouse and keyboard state of this frame. Positions are pixels from the lower left corner.
class Input {
public:
    static Input& Get();
    static constexpr int MouseFinger = 100; // the finger id of the left mouse button

    /// Current touches and those that ended in this frame, sorted by finger id. Includes touches on the UI.
    std::vector<Touch> touches;
    struct {
        vec2 position{0};
        bool pressed = false, held = false, released = false; // left button; `pressed` and `released` last one frame
        float wheel = 0;                                      // in notches; positive is up
    } mouse;
    bool controlHeld = false; // the left Control key
    std::vector<Key> keys;    // pressed in this frame
    std::string typedText;
    std::string composition; // follows the typed text, until the input method has finished it
    bool Pressed(Key key) const;

    /// Measures holds and the pauses between presses, in seconds, however late a frame delivers them: when the event
    /// that is being delivered happened, and otherwise the time up to which all events have been delivered.
    double time = 0;
    /// The current time on that scale.
    static double Now();

    // ---- events from the system or a test; they take effect in the next frame
    /// The touch happened `age` seconds ago.
    void Report(Touch touch, double age = 0);
    /// During a composition the keys belong to the input method, but some systems report them all the same.
    void Report(Key key);
    /// Replaces the composition by what it has ended as.
    void ReportText(const std::string& text);
    /// What an input method has made of the last keys so far.
    void ReportComposition(std::string text) { _pendingComposition = std::move(text); }
    /// Another window has the focus now. The system may keep to itself where the fingers go from here, so it cancels
    /// their touches. Input methods drop their composition, so it counts as typed.
    void ReportFocusLost();
    void ReportWheel(float notches) { _pendingWheel += notches; }
    /// From a text field, in every frame in which it is being edited.
    void ReportEditing() { _editing = true; }

    /// Applies the pending events. A tap takes at least two frames: one for the press, one for the release.
    void Advance();

private:
    std::deque<Touch> _pendingTouches;
    std::vector<Key> _pendingKeys;
    std::string _pendingText, _pendingComposition;
    float _pendingWheel = 0;
    bool _editing = false;
};

} // namespace Engine
