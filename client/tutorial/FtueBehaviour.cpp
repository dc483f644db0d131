#include "client/tutorial/FtueBehaviour.h"
#include "client/foundation/tasks/Delay.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/foundation/ui/IUiService.h"
#include "client/tutorial/FtueService.h"
#include "common/container/ServiceLocator.h"
#include "engine/scene/SceneObject.h"
#include <fmt/ranges.h>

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

void IFtueBehaviour::GoToNextBehaviour(const std::string& parameter, bool isUserInteraction) {
    auto& tutorial = ServiceLocator<FtueService>::Service();
    if (tutorial.GetCurrentStepBehaviour() != _behaviour) return;
    tutorial.GoToNextStepBehaviour();
    tutorial.TryExecuteBehaviour(parameter, isUserInteraction);
}

Task<bool> FtueBehaviourBase::VerifyInternetConnection() {
    const bool connected = co_await ServiceLocator<InternetConnectionService>::Service().CheckInternetConnection();
    if (!connected) ServiceLocator<IUiService>::Service().CreateAndShow(UiId::ConnectionError);
    co_return connected;
}

void FtueViewBehaviourBase::StartDestroyingObject(double delay) {
    Delay::Seconds(delay, {*this, [this] { object().Destroy(); }});
}

} // namespace Korvane::Client
