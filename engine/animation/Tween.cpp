#include "engine/animation/Tween.h"
#include "engine/frame/Steps.h"
#include "engine/frame/World.h"
#include <algorithm>
#include <glm/gtc/quaternion.hpp>

namespace Engine {

Color Blend(const Color& from, const Color& to, float share) {
    return {Blend(from.r, to.r, share), Blend(from.g, to.g, share), Blend(from.b, to.b, share),
            Blend(from.a, to.a, share)};
}

quat Blend(const quat& from, const quat& to, float share) { return glm::slerp(from, to, share); }

std::unique_ptr<Move> Move::Number(Tracked& owner, float from, float to, std::function<void(float)> set) {
    struct Numbers : Move {
        Ref<Tracked> owner;
        float from, to;
        std::function<void(float)> set;
        void Begin() override {}
        void Write(float share) override { set(Blend(from, to, share)); }
        bool Alive() const override { return bool(owner); }
        bool Moves(const Tracked& target) const override { return owner.get() == &target; }
    };
    auto numbers = std::make_unique<Numbers>();
    numbers->owner = owner;
    numbers->from = from;
    numbers->to = to;
    numbers->set = std::move(set);
    return numbers;
}

/// A move in time: a tween, or one step of a sequence.
class TweenState {
public:
    TweenState(std::unique_ptr<Move> move, double start, double seconds, TweenOptions options)
        : _move(std::move(move)), _start(start + options.delay), _seconds(seconds), _options(std::move(options)) {}

    bool over() const { return _stage >= Stage::Killed; }
    bool completed() const { return _stage == Stage::Completed; }
    double end() const { return _start + _seconds * std::max(_options.loops, 1); }
    bool Moves(const Tracked& target) const { return !over() && _move->Moves(target); }

    /// Writes the end of what has no length; the callbacks follow at its first step.
    void StandAtOnce(double now) {
        if (_seconds > 0 || now < _start || !_move->Alive()) return;
        _move->Begin();
        _move->Write(1);
        _stage = Stage::Stands;
    }

    void Advance(double now) {
        if (over()) return;
        if (!_move->Alive()) return Complete();
        if (now < _start) return;
        if (_seconds <= 0 || (_options.loops != TweenOptions::Endless && now >= end())) return Complete();
        if (!Begin()) return;
        const double turns = (now - _start) / _seconds;
        const bool back = _options.back && std::int64_t(turns) % 2 != 0;
        const auto share = float(turns - std::floor(turns));
        Write(back ? 1 - share : share);
    }

    void Complete() {
        if (over()) return;
        const bool stands = _stage == Stage::Stands;
        if (_move->Alive() && Begin() && !stands) Write(_options.back && _options.loops % 2 == 0 ? 0 : 1);
        if (over()) return;
        _stage = Stage::Completed;
        _options.completed();
        if (_ended) _ended->Set();
    }

    void Kill() {
        if (over()) return;
        _stage = Stage::Killed;
        if (_ended) _ended->Set();
    }

    void End(const Tracked& target, bool complete);

    Task<> Ended() {
        if (!_ended) _ended.emplace();
        if (over()) _ended->Set();
        return _ended->task();
    }

    /// Lets go of what the callbacks hold, once none of them can be running any more.
    void Clear() {
        _options = {};
        _move.reset();
    }

private:
    enum class Stage { Waits, Stands, Runs, Killed, Completed };

    /// Returns whether it is still running after the callback.
    bool Begin() {
        if (_stage == Stage::Waits) _move->Begin();
        if (std::exchange(_stage, Stage::Runs) != Stage::Runs) _options.begun();
        return !over();
    }

    void Write(float t) {
        Guard("a tween", [&] { _move->Write(_options.ease.At(t, _seconds)); });
        _options.stepped();
    }

    std::unique_ptr<Move> _move;
    double _start, _seconds;
    TweenOptions _options;
    Stage _stage = Stage::Waits;
    std::optional<Completion<>> _ended;
};

// ---- sequences

/// Moves nothing: the place of a callback between two steps.
struct Nothing : Move {
    void Begin() override {}
    void Write(float) override {}
    bool Alive() const override { return true; }
    bool Moves(const Tracked&) const override { return false; }
};

/// The steps of a sequence, whose time is a share of the whole.
class Steps final : public Move {
public:
    const TweenState* whole = nullptr; // any callback may kill it
    void Add(double start, std::unique_ptr<Move> move, double seconds, TweenOptions options) {
        const auto& step = _steps.emplace_back(std::move(move), start, seconds, std::move(options));
        _last = start;
        _end = std::max(_end, step.end());
    }

    void Begin() override {}
    void Write(float share) override {
        for (auto& step : _steps)
            if (!whole->over()) share < 1 ? step.Advance(share * _end) : step.Complete();
    }
    bool Alive() const override { return true; }
    bool Moves(const Tracked& target) const override {
        return std::ranges::any_of(_steps, [&](const auto& step) { return step.Moves(target); });
    }

    void StandAtOnce() {
        for (auto& step : _steps) step.StandAtOnce(0);
    }
    /// Returns whether no step is left.
    bool End(const Tracked& target, bool complete) {
        for (auto& step : _steps) step.End(target, complete);
        return std::ranges::all_of(_steps, &TweenState::over);
    }

    double last() const { return _last; }
    double end() const { return _end; }
    void Wait(double seconds) { _end += seconds; }

private:
    std::vector<TweenState> _steps; // in the order in which they begin
    double _last = 0, _end = 0;
};

void TweenState::End(const Tracked& target, bool complete) {
    if (!Moves(target)) return;
    if (auto* steps = dynamic_cast<Steps*>(_move.get()); steps && !steps->End(target, complete)) return;
    complete ? Complete() : Kill();
}

Sequence::Sequence() : _steps(std::make_unique<Steps>()) {}
Sequence::~Sequence() = default;

Sequence& Sequence::Then(std::unique_ptr<Move> move, double seconds, TweenOptions options) {
    _steps->Add(_steps->end(), std::move(move), seconds, std::move(options));
    return *this;
}
Sequence& Sequence::With(std::unique_ptr<Move> move, double seconds, TweenOptions options) {
    _steps->Add(_steps->last(), std::move(move), seconds, std::move(options));
    return *this;
}
Sequence& Sequence::Then(Callback call) { return Then(std::make_unique<Nothing>(), 0, {.completed = std::move(call)}); }
Sequence& Sequence::Wait(double seconds) { return _steps->Wait(seconds), *this; }

// ---- all that run

struct Tweens {
    std::vector<std::shared_ptr<TweenState>> all;
};

static std::vector<std::shared_ptr<TweenState>>& All() { return World::Get().Part<Tweens>().all; }

Tween Tween::Start(std::unique_ptr<Move> move, double seconds, TweenOptions options) {
    const double now = World::Get().time;
    auto state = std::make_shared<TweenState>(std::move(move), now, seconds, std::move(options));
    state->StandAtOnce(now);
    return Tween(All().emplace_back(std::move(state)));
}

Tween Sequence::Play(Callback completed, Easing ease) {
    auto& steps = *_steps;
    steps.StandAtOnce();
    auto state = std::make_shared<TweenState>(std::move(_steps), World::Get().time, steps.end(),
                                              TweenOptions{.ease = std::move(ease), .completed = std::move(completed)});
    steps.whole = state.get();
    return Tween(All().emplace_back(std::move(state)));
}

void AdvanceTweens(World& world) {
    auto& all = All();
    for (std::size_t i = 0, count = all.size(); i < count; ++i) // what begins meanwhile waits for the next frame
        Guard("a tween", [&, tween = all[i]] { tween->Advance(world.time); });
    std::vector<std::shared_ptr<TweenState>> over;
    std::erase_if(all, [&](const auto& tween) { return tween->over() && (over.push_back(tween), true); });
    for (auto& tween : over) tween->Clear();
}

void KillTweens(const Tracked& target, bool complete) {
    auto& all = All();
    for (std::size_t i = 0, count = all.size(); i < count; ++i) {
        const auto tween = all[i];
        tween->End(target, complete);
    }
}

bool IsTweening(const Tracked& target) {
    return std::ranges::any_of(All(), [&](const auto& tween) { return tween->Moves(target); });
}

bool Tween::running() const { return _state && !_state->over(); }
bool Tween::completed() const { return _state && _state->completed(); }
void Tween::Complete() const {
    if (_state) std::shared_ptr(_state)->Complete();
}
void Tween::Kill() const {
    if (_state) _state->Kill();
}
Task<> Tween::Ended() const { return _state->Ended(); }

} // namespace Engine
