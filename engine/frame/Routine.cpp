#include "engine/frame/Routine.h"
#include "engine/frame/FrameSteps.h"
#include "engine/frame/World.h"

namespace Engine {

using Wait = RoutineState::Wait;

/// All running routines, in start order.
struct Routines {
    std::vector<std::shared_ptr<RoutineState>> running;

    /// Resumes the routines that are due, then those waiting for a routine that has just finished.
    void Resume(auto due) {
        ResumeAll(due);
        while (std::erase_if(running, [](const auto& routine) { return routine->done; }))
            ResumeAll([](const RoutineState& routine) { return routine.wait == Wait::Routine && routine.other->done; });
    }

private:
    void ResumeAll(auto due) {
        for (std::size_t i = 0, count = running.size(); i < count; ++i)
            if (const auto routine = running[i]; !routine->done && due(*routine))
                CoroutineFrame::Resume(routine->frame);
    }
};

static bool IsDue(RoutineState& routine) {
    try {
        return routine.due();
    } catch (...) {
        routine.Fail();
        (*routine.frame)->End();
        return false;
    }
}

void AdvanceRoutines(World& world) {
    world.Singleton<Routines>().Resume([now = world.frame](RoutineState& routine) {
        return routine.since < now &&
               (routine.wait == Wait::Frame || (routine.wait == Wait::Condition && IsDue(routine)));
    });
}

void ResumeEndOfFrameRoutines(World& world) {
    world.Singleton<Routines>().Resume([](const RoutineState& routine) { return routine.wait == Wait::EndOfFrame; });
}

// ---- starting and stopping

RoutineHandle Component::Start(Routine routine) {
    const auto state = std::exchange(routine._state, nullptr);
    (*state->frame)->AddHost(*this);
    state->host = this;
    World::Get().Singleton<Routines>().running.push_back(state);
    CoroutineFrame::Resume(state->frame);
    return RoutineHandle(state);
}

void Component::StopAll() {
    for (const auto& routine : std::vector(World::Get().Singleton<Routines>().running))
        if (routine->host == this) RoutineHandle(routine).Stop();
}

Routine::~Routine() {
    if (_state && !_state->done) (*_state->frame)->End();
}

bool RoutineHandle::running() const { return _state && !_state->done; }

void RoutineHandle::Stop() const {
    if (running()) (*_state->frame)->End();
}

// ---- waits

void RoutineState::Fail() {
    failed = true;
    LogFailure("a routine", std::current_exception());
}

std::suspend_always Routine::promise_type::WaitFor(Wait wait) {
    state->wait = wait;
    state->since = World::Get().frame;
    return {};
}

std::suspend_always Routine::promise_type::await_transform(Seconds wait) {
    return await_transform(Until{[until = World::Get().time + wait.seconds] { return World::Get().time >= until; }});
}

std::suspend_always Routine::promise_type::await_transform(Until wait) {
    state->due = std::move(wait.due);
    return WaitFor(Wait::Condition);
}

RoutineAwaiter Routine::promise_type::await_transform(Routine child) {
    return Await(state->host->Start(std::move(child)), true);
}

RoutineAwaiter Routine::promise_type::Await(const RoutineHandle& other, bool isChild) {
    state->other = other._state;
    WaitFor(Wait::Routine);
    return {other, isChild};
}

void RoutineAwaiter::await_resume() const {
    if (other._state && other._state->failed) throw Cancelled();
}

} // namespace Engine
