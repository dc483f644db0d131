#include "client/foundation/tasks/Delay.h"
#include "client/foundation/tasks/CoroutineHelper.h"

namespace Korvane::Client {

Routine Delay::Run(double seconds, Callback completed) {
    co_await Engine::Seconds{seconds};
    completed();
}

RoutineHandle Delay::Seconds(double seconds, Callback completed) {
    return CoroutineHelper::StartCoroutine(Run(seconds, std::move(completed)), ECoroutineGroup::DEFAULT);
}

} // namespace Korvane::Client
