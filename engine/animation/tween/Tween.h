#pragma once
#include "common/tasks/Task.h"
#include "engine/animation/Ease.h"
#include "engine/animation/tween/Interpolator.h"
#include "engine/scene/Callback.h"

namespace Engine {

/// Written in place: `{.ease = Ease::OutCubic, .delay = 0.5, .completed = {*this, [this] { Close(); }}}`.
struct TweenOptions {
    static constexpr int Endless = 0;

    Easing ease;
    double delay = 0;
    int loops = 1;
    bool pingPong = false; // every second loop runs backwards
    Callback started;      // after the delay
    Callback updated;      // whenever a value has been written
    Callback completed;    // not when it is killed
};

/// Animates a value over time:
///
///     Tween::To(*_card, &Transform::position, slot, 0.25);
///     Tween::To(*_icon, SubField{&Transform::angles, &vec3::z}, 90, 0.25, {.ease = Ease::OutCubic});
///
/// Tweens run on game time, whether or not their target is active, and end when it is destroyed. Several may animate
/// one target. Each captures its start value when it starts; a zero-length tween writes its end value immediately. No
/// callback runs inside the call that starts a tween. A `Tween` is a copyable handle that stays valid after the end.
class Tween {
public:
    template <class T, class At>
    static Tween To(T& target, At at, ValueAt<T, At> to, double seconds, TweenOptions options = {}) {
        return Start(Interpolator::To(target, at, to), seconds, std::move(options));
    }
    /// Adds to the value, on top of any other changes to it.
    template <class T, class At>
    static Tween By(T& target, At at, ValueAt<T, At> change, double seconds, TweenOptions options = {}) {
        return Start(Interpolator::By(target, at, change), seconds, std::move(options));
    }
    /// Animates through a setter: `Tween::Number(*this, 1, 0, 0.5, [this](float burn) { … })`.
    static Tween Number(Tracked& owner, float from, float to, double seconds, std::function<void(float)> set,
                        TweenOptions options = {}) {
        return Start(Interpolator::Number(owner, from, to, std::move(set)), seconds, std::move(options));
    }
    static Tween Start(std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options = {});

    Tween() = default;
    bool running() const;   // or waiting to begin
    bool completed() const; // from its own completion callback on
    /// Writes the end value and runs the completion callbacks synchronously.
    void Complete() const;
    /// Stops at the current value without running callbacks.
    void Kill() const;
    /// Completes when the tween completes or is killed.
    Task<> Ended() const;

private:
    friend class Sequence;
    explicit Tween(std::shared_ptr<class TweenState> state) : _state(std::move(state)) {}
    std::shared_ptr<TweenState> _state;
};

/// Runs tweens in order. Each captures its start value when it starts; steps with a destroyed target are skipped.
///
///     Sequence()
///         .Then(Interpolator::To(*star, &Transform::scale, vec3(3)), 0.7)
///         .Wait(1)
///         .Then(Interpolator::To(*star, &Transform::scale, vec3(0)), 0.3)
///         .With(Interpolator::To(*star, &Transform::position, place), 0.2)
///         .Play({*this, [this] { Count(); }});
class Sequence {
public:
    Sequence();
    ~Sequence();
    Sequence& Then(std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options = {});
    /// Starts at the same time as the previous step.
    Sequence& With(std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options = {});
    Sequence& Then(Callback call);
    Sequence& Wait(double seconds);
    /// Call it only once. The ease applies to the time of the whole sequence.
    Tween Play(Callback completed = {}, Easing ease = Ease::Linear);

private:
    std::unique_ptr<class SequenceSteps> _steps;
};

/// Ends every tween of this target, including its steps in sequences.
void KillTweens(const Tracked& target, bool complete = false);
bool IsTweening(const Tracked& target);

} // namespace Engine
