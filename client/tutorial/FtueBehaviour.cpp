#include "client/tutorial/FtueBehaviour.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/tasks/Delay.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/services/tutorial/FtueService.h"
#include "common/container/ServiceLocator.h"
#include "common/tasks/ScopedFlag.h"
#include "engine/input/Input.h"
#include <fmt/ranges.h>
#include <ranges>

namespace Korvane::Client {

void IFtueBehaviour::Execute(const FtueStepBehaviour& behaviour) {
    if (std::ranges::find(_types, behaviour.Type) == _types.end())
        throw ArgumentException(
            fmt::format("Wrong Behaviour Type Created! Expected {} but got {}",
                        fmt::join(_types | std::views::transform(NameOf<FtueStepBehaviourType>), " or "),
                        NameOf(behaviour.Type)),
            "behaviour");
    _behaviour = &behaviour;
    OnExecute();
}

void IFtueBehaviour::Exit(const FtueStepBehaviour& behaviour) {
    _behaviour = &behaviour;
    OnExit();
}

bool IFtueBehaviour::IsCurrent() const { return ServiceLocator<FtueService>::Service().IsCurrent(*_behaviour); }

void IFtueBehaviour::GoToNextBehaviour(bool isUserInteraction) {
    ServiceLocator<FtueService>::Service().Advance(*_behaviour, isUserInteraction);
}

Task<> FtueAsyncBehaviourBase::Run() {
    const ScopedFlag underWay(_isUnderWay);
    co_await ExecuteAsync();
}

Task<bool> FtueAsyncBehaviourBase::VerifyInternetConnection() {
    if (!co_await ServiceLocator<InternetConnectionService>::Service().CheckInternetConnection()) {
        ServiceLocator<IUiService>::Service().CreateAndShow(UiId::ConnectionError);
        co_return false;
    }
    co_return IsCurrent();
}

void FtueViewBehaviourBase::StartDestroyingObject(double delay) {
    StartDestroyingObject({*this, [this] { object().Destroy(); }}, delay);
}

void FtueViewBehaviourBase::StartDestroyingObject(Callback action, double delay) {
    Delay::Seconds(delay, std::move(action));
}

void FtueViewBehaviourBase::RestartTapGuard() { _tapGuardStart = Input::Get().time; }

bool FtueViewBehaviourBase::AcceptsTap(double guardSeconds) const {
    return Input::Get().time - _tapGuardStart > guardSeconds;
}

} // namespace Korvane::Client
