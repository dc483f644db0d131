#include "engine/clocks/TimelineWrapper.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/stage/ParticleSystem.h"

namespace Engine {

void TimelineWrapper::Created() {
    _clock = FindClock();
    _clock->Register(*this);
}

Ref<ScaledClock> TimelineWrapper::FindClock() const {
    if (mode == Mode::Global) return {Timekeeper::Get(), Timekeeper::Get().Clock(globalClockKey)};
    if (!_localClock) throw InvalidOperationException("Missing local clock for timeline.");
    return _localClock;
}

void TimelineWrapper::Terminate() {
    if (const auto clock = std::exchange(_clock, nullptr)) clock->Unregister(*this);
}

void TimelineWrapper::RunAt(float scale) {
    if (_animator) _animator->speed = scale;
    if (_timelinePlayer) _timelinePlayer->speed = scale;
    if (_particleSystem) _particleSystem->timeScale = rewindable ? scale : std::max(scale, 0.f);
}

} // namespace Engine
