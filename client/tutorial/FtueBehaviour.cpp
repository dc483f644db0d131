#include "client/tutorial/FtueBehaviour.h"
#include "client/foundation/tasks/Delay.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/foundation/ui/IUiService.h"
#include "client/tutorial/FtueService.h"
#include "common/container/ServiceLocator.h"
#include "engine/scene/SceneObject.h"
#include <fmt/format.h>

namespace Korvane::Client {

void IFtueBehaviour::ValidateBehaviourType(FtueStepBehaviourType expected, const FtueStepBehaviour& behaviour) {
    if (behaviour.Type != expected)
        throw ArgumentException(fmt::format("Wrong Behaviour Type Created! Expected {} but got {}", NameOf(expected),
                                            NameOf(behaviour.Type)),
                                "behaviour");
}

static void GoOn(FtueService& ftueService, const std::string& parameter, bool isUserInteraction) {
    ftueService.GoToNextStepBehaviour();
    ftueService.TryExecuteBehaviour(parameter, isUserInteraction);
}

// ---- without an object

void FtueBehaviourBase::Execute(const FtueStepBehaviour& behaviour) {
    ValidateBehaviourType(_type, behaviour);
    _behaviour = &behaviour;
    OnExecute();
}

void FtueBehaviourBase::GoToNextBehaviour(const std::string& parameter, bool isUserInteraction) {
    GoOn(ServiceLocator<FtueService>::Service(), parameter, isUserInteraction);
}

Task<bool> FtueBehaviourBase::VerifyInternetConnection() {
    const bool connected = co_await ServiceLocator<InternetConnectionService>::Service().CheckInternetConnection();
    if (!connected) ServiceLocator<IUiService>::Service().CreateAndShow(UiId::ConnectionError);
    co_return connected;
}

// ---- views

void FtueViewBehaviourBase::Construct(ObjectTagService& objectTagService, FtueService& ftueService) {
    _objectTagService = &objectTagService;
    _ftueService = &ftueService;
}

void FtueViewBehaviourBase::Execute(const FtueStepBehaviour& behaviour) {
    ValidateBehaviourType(Type(), behaviour);
    _behaviour = &behaviour;
    OnExecute();
}

void FtueViewBehaviourBase::GoToNextBehaviour(const std::string& parameter, bool isUserInteraction) {
    GoOn(*_ftueService, parameter, isUserInteraction);
}

void FtueViewBehaviourBase::StartDestroyingObject(double delay) {
    Delay::Seconds(delay, {*this, [this] { object().Destroy(); }});
}

} // namespace Korvane::Client
