#include "engine/render/RenderProfile.h"
#include "engine/frame/World.h"
#include <ctime>

namespace Engine {

std::chrono::nanoseconds ThreadTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

RenderProfile& RenderProfile::Get() { return World::Get().Singleton<RenderProfile>(); }

} // namespace Engine
