#include "engine/render/SubmitTimer.h"
#include "engine/frame/World.h"
#include <ctime>

namespace Engine {

std::chrono::nanoseconds ThreadTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

SubmitTimer& SubmitTimer::Get() { return World::Get().Singleton<SubmitTimer>(); }

void SubmitTimer::Scope::Add(int sign) {
    if (auto& timer = Get(); timer.enabled) timer.total += sign * ThreadTime();
}

} // namespace Engine
