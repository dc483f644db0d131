#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/FtueService.h"
#include "client/tutorial/behaviours/ObjectBehaviours.h"

namespace Korvane::Client {

template <class T> static std::shared_ptr<FtueBehaviourBase> New(const Engine::IDiContainerAdapter& container) {
    return container.Instantiate<T>();
}

/// The class for each behaviour type. Unlisted types are handled by the battle or not at all.
static constexpr struct {
    FtueStepBehaviourType type;
    std::shared_ptr<FtueBehaviourBase> (*make)(const Engine::IDiContainerAdapter& container);
} Behaviours[] = {
    {FtueStepBehaviourType::SetTagOnHeroCollectionItem, New<FtueSetTagOnHeroCollectionItemBehaviour>},
};

void FtuePresenter::Construct(FtueService& ftueService, const Engine::IDiContainerAdapter& container) {
    _container = &container;
    Listen(ftueService.OnExecuteStepBehaviour, [this](const FtueStepBehaviour& behaviour, const std::string&) {
        if (!object().destroyed()) ExecuteNewBehaviour(behaviour);
    });
}

void FtuePresenter::ExecuteNewBehaviour(const FtueStepBehaviour& behaviour) {
    for (const auto& [type, make] : Behaviours)
        if (type == behaviour.Type) {
            const auto started = _current = make(*_container); // the next one may start before this one returns
            started->Execute(behaviour);
        }
}

} // namespace Korvane::Client
