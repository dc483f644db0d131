#pragma once
#include "common/tasks/Task.h"
#include "engine/animation/Ease.h"
#include "engine/animation/Move.h"
#include "engine/scene/Callback.h"

namespace Engine {

/// Written in place: `{.ease = Ease::OutCubic, .delay = 0.5, .completed = {*this, [this] { Close(); }}}`.
struct TweenOptions {
    static constexpr int Endless = 0;

    Easing ease;
    double delay = 0;
    int loops = 1;
    bool back = false;  // every second loop leads back to the start
    Callback begun;     // after the delay
    Callback stepped;   // whenever a value has been written
    Callback completed; // not when it is killed
};

/// Moves a value in time:
///
///     Tween::To(*_card, &Transform::position, slot, 0.25);
///     Tween::To(*_icon, Part{&Transform::angles, &vec3::z}, 90, 0.25, {.ease = Ease::OutCubic});
///
/// Tweens run on game time, whether their target is active or not, and end with it. Several may move one target. Each
/// takes its start value when it begins; one without a length stands at its end at once. No callback runs inside the
/// call that starts a tween. A `Tween` is a handle: copies mean the same one, and it can be asked after the end too.
class Tween {
public:
    template <class T, class At>
    static Tween To(T& target, At at, ValueAt<T, At> to, double seconds, TweenOptions options = {}) {
        return Start(Move::To(target, at, to), seconds, std::move(options));
    }
    /// Adds to the value, together with whatever else moves it.
    template <class T, class At>
    static Tween By(T& target, At at, ValueAt<T, At> change, double seconds, TweenOptions options = {}) {
        return Start(Move::By(target, at, change), seconds, std::move(options));
    }
    /// For what only a setter can change: `Tween::Number(*this, 1, 0, 0.5, [this](float burn) { … })`.
    static Tween Number(Tracked& owner, float from, float to, double seconds, std::function<void(float)> set,
                        TweenOptions options = {}) {
        return Start(Move::Number(owner, from, to, std::move(set)), seconds, std::move(options));
    }
    static Tween Start(std::unique_ptr<Move> move, double seconds, TweenOptions options = {});

    Tween() = default;
    bool running() const;   // or waiting to begin
    bool completed() const; // from its own completion callback on
    /// Sets the end value and runs the callbacks of the end, inside this call.
    void Complete() const;
    /// Leaves everything as it stands and runs nothing.
    void Kill() const;
    /// Ends with the tween, however that ends.
    Task<> Ended() const;

private:
    friend class Sequence;
    explicit Tween(std::shared_ptr<class TweenState> state) : _state(std::move(state)) {}
    std::shared_ptr<TweenState> _state;
};

/// Tweens one after another. Each takes its start value at its turn; one whose target is gone is left out.
///
///     Sequence()
///         .Then(Move::To(*star, &Transform::scale, vec3(3)), 0.7)
///         .Wait(1)
///         .Then(Move::To(*star, &Transform::scale, vec3(0)), 0.3)
///         .With(Move::To(*star, &Transform::position, place), 0.2)
///         .Play({*this, [this] { Count(); }});
class Sequence {
public:
    Sequence();
    ~Sequence();
    Sequence& Then(std::unique_ptr<Move> move, double seconds, TweenOptions options = {});
    /// Begins together with the last one.
    Sequence& With(std::unique_ptr<Move> move, double seconds, TweenOptions options = {});
    Sequence& Then(Callback call);
    Sequence& Wait(double seconds);
    /// Starts it, once. The ease bends the time of the whole.
    Tween Play(Callback completed = {}, Easing ease = Ease::Linear);

private:
    std::unique_ptr<class Steps> _steps;
};

/// Ends every tween of this target, also the steps that sequences hold for it.
void KillTweens(const Tracked& target, bool complete = false);
bool IsTweening(const Tracked& target);

} // namespace Engine
