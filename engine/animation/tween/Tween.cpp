#include "engine/animation/tween/Tween.h"
#include "engine/frame/FrameSteps.h"
#include "engine/frame/World.h"
#include <algorithm>
#include <glm/gtc/quaternion.hpp>

namespace Engine {

Color Blend(const Color& from, const Color& to, float progress) {
    return {Blend(from.r, to.r, progress), Blend(from.g, to.g, progress), Blend(from.b, to.b, progress),
            Blend(from.a, to.a, progress)};
}

quat Blend(const quat& from, const quat& to, float progress) { return glm::slerp(from, to, progress); }

std::unique_ptr<Interpolator> Interpolator::Number(Tracked& owner, float from, float to,
                                                   std::function<void(float)> set) {
    struct NumberInterpolator : Interpolator {
        Ref<Tracked> owner;
        float from, to;
        std::function<void(float)> set;
        void Begin() override {}
        void Write(float progress) override { set(Blend(from, to, progress)); }
        bool Alive() const override { return bool(owner); }
        bool Targets(const Tracked& target) const override { return owner.get() == &target; }
    };
    auto interpolator = std::make_unique<NumberInterpolator>();
    interpolator->owner = owner;
    interpolator->from = from;
    interpolator->to = to;
    interpolator->set = std::move(set);
    return interpolator;
}

/// An interpolator with timing: a tween, or one step of a sequence.
class TweenState {
public:
    TweenState(std::unique_ptr<Interpolator> interpolator, double start, double seconds, TweenOptions options)
        : _interpolator(std::move(interpolator)), _start(start + options.delay), _seconds(seconds),
          _options(std::move(options)) {}

    bool finished() const { return _stage >= Stage::Killed; }
    bool completed() const { return _stage == Stage::Completed; }
    double end() const { return _start + _seconds * std::max(_options.loops, 1); }
    bool Targets(const Tracked& target) const { return !finished() && _interpolator->Targets(target); }

    /// Writes a zero-length tween's end value immediately; its callbacks run at its first step.
    void ApplyIfInstant(double now) {
        if (_seconds > 0 || now < _start || !_interpolator->Alive()) return;
        _interpolator->Begin();
        _interpolator->Write(1);
        _stage = Stage::Applied;
    }

    void Advance(double now) {
        if (finished()) return;
        if (!_interpolator->Alive()) return Complete();
        if (now < _start) return;
        if (_seconds <= 0 || (_options.loops != TweenOptions::Endless && now >= end())) return Complete();
        if (!Begin()) return;
        const double cycles = (now - _start) / _seconds;
        const bool reversed = _options.pingPong && std::int64_t(cycles) % 2 != 0;
        const auto progress = float(cycles - std::floor(cycles));
        Write(reversed ? 1 - progress : progress);
    }

    void Complete() {
        if (finished()) return;
        const bool applied = _stage == Stage::Applied;
        if (_interpolator->Alive() && Begin() && !applied) Write(_options.pingPong && _options.loops % 2 == 0 ? 0 : 1);
        if (finished()) return;
        _stage = Stage::Completed;
        _options.completed();
        if (_ended) _ended->Set();
    }

    void Kill() {
        if (finished()) return;
        _stage = Stage::Killed;
        if (_ended) _ended->Set();
    }

    void End(const Tracked& target, bool complete);

    Task<> Ended() {
        if (!_ended) _ended.emplace();
        if (finished()) _ended->Set();
        return _ended->task();
    }

    /// Releases the callbacks' captures. Call it only when none of them is executing.
    void Clear() {
        _options = {};
        _interpolator.reset();
    }

private:
    enum class Stage { Waiting, Applied, Running, Killed, Completed };

    /// Returns whether it is still running after the callback.
    bool Begin() {
        if (_stage == Stage::Waiting) _interpolator->Begin();
        if (std::exchange(_stage, Stage::Running) != Stage::Running) _options.started();
        return !finished();
    }

    void Write(float t) {
        CatchAndLog("a tween", [&] { _interpolator->Write(_options.ease.At(t, _seconds)); });
        _options.updated();
    }

    std::unique_ptr<Interpolator> _interpolator;
    double _start, _seconds;
    TweenOptions _options;
    Stage _stage = Stage::Waiting;
    std::optional<Completion<>> _ended;
};

// ---- sequences

/// Carries a callback between two steps.
struct NoOpInterpolator : Interpolator {
    void Begin() override {}
    void Write(float) override {}
    bool Alive() const override { return true; }
    bool Targets(const Tracked&) const override { return false; }
};

/// A sequence's steps, interpolated by the progress of the whole sequence.
class SequenceSteps final : public Interpolator {
public:
    const TweenState* parent = nullptr; // any callback may kill it
    void Add(double start, std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options) {
        const auto& step = _steps.emplace_back(std::move(interpolator), start, seconds, std::move(options));
        _last = start;
        _end = std::max(_end, step.end());
    }

    void Begin() override {}
    void Write(float progress) override {
        for (auto& step : _steps)
            if (!parent->finished()) progress < 1 ? step.Advance(progress * _end) : step.Complete();
    }
    bool Alive() const override { return true; }
    bool Targets(const Tracked& target) const override {
        return std::ranges::any_of(_steps, [&](const auto& step) { return step.Targets(target); });
    }

    void ApplyIfInstant() {
        for (auto& step : _steps) step.ApplyIfInstant(0);
    }
    /// Returns whether no step is left.
    bool End(const Tracked& target, bool complete) {
        for (auto& step : _steps) step.End(target, complete);
        return std::ranges::all_of(_steps, &TweenState::finished);
    }

    double last() const { return _last; }
    double end() const { return _end; }
    void Wait(double seconds) { _end += seconds; }

private:
    std::vector<TweenState> _steps; // in the order in which they begin
    double _last = 0, _end = 0;
};

void TweenState::End(const Tracked& target, bool complete) {
    if (!Targets(target)) return;
    if (auto* steps = dynamic_cast<SequenceSteps*>(_interpolator.get()); steps && !steps->End(target, complete)) return;
    complete ? Complete() : Kill();
}

Sequence::Sequence() : _steps(std::make_unique<SequenceSteps>()) {}
Sequence::~Sequence() = default;

Sequence& Sequence::Then(std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options) {
    _steps->Add(_steps->end(), std::move(interpolator), seconds, std::move(options));
    return *this;
}
Sequence& Sequence::With(std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options) {
    _steps->Add(_steps->last(), std::move(interpolator), seconds, std::move(options));
    return *this;
}
Sequence& Sequence::Then(Callback call) {
    return Then(std::make_unique<NoOpInterpolator>(), 0, {.completed = std::move(call)});
}
Sequence& Sequence::Wait(double seconds) { return _steps->Wait(seconds), *this; }

// ---- all that run

struct Tweens {
    std::vector<std::shared_ptr<TweenState>> all;
};

static std::vector<std::shared_ptr<TweenState>>& All() { return World::Get().Singleton<Tweens>().all; }

Tween Tween::Start(std::unique_ptr<Interpolator> interpolator, double seconds, TweenOptions options) {
    const double now = World::Get().time;
    auto state = std::make_shared<TweenState>(std::move(interpolator), now, seconds, std::move(options));
    state->ApplyIfInstant(now);
    return Tween(All().emplace_back(std::move(state)));
}

Tween Sequence::Play(Callback completed, Easing ease) {
    auto& steps = *_steps;
    steps.ApplyIfInstant();
    auto state = std::make_shared<TweenState>(std::move(_steps), World::Get().time, steps.end(),
                                              TweenOptions{.ease = std::move(ease), .completed = std::move(completed)});
    steps.parent = state.get();
    return Tween(All().emplace_back(std::move(state)));
}

void AdvanceTweens(World& world) {
    auto& all = All();
    for (std::size_t i = 0, count = all.size(); i < count; ++i) // tweens added here start next frame
        CatchAndLog("a tween", [&, tween = all[i]] { tween->Advance(world.time); });
    std::vector<std::shared_ptr<TweenState>> finished;
    std::erase_if(all, [&](const auto& tween) { return tween->finished() && (finished.push_back(tween), true); });
    for (auto& tween : finished) tween->Clear();
}

void KillTweens(const Tracked& target, bool complete) {
    auto& all = All();
    for (std::size_t i = 0, count = all.size(); i < count; ++i) {
        const auto tween = all[i];
        tween->End(target, complete);
    }
}

bool IsTweening(const Tracked& target) {
    return std::ranges::any_of(All(), [&](const auto& tween) { return tween->Targets(target); });
}

bool Tween::running() const { return _state && !_state->finished(); }
bool Tween::completed() const { return _state && _state->completed(); }
void Tween::Complete() const {
    if (_state) std::shared_ptr(_state)->Complete();
}
void Tween::Kill() const {
    if (_state) _state->Kill();
}
Task<> Tween::Ended() const { return _state->Ended(); }

} // namespace Engine
