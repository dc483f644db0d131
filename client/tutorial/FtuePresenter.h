#pragma once
#include "client/tutorial/FtueBehaviour.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {
class FtueService;

/// The tutorial's topmost canvas. It creates and executes the behaviours.
class FtuePresenter : public Engine::Component {
public:
    void Construct(FtueService& ftueService, const Engine::IDiContainerAdapter& container);
    BOOST_DESCRIBE_CLASS(FtuePresenter, (Engine::Component), (), (), ())

private:
    void ExecuteNewBehaviour(const FtueStepBehaviour& behaviour);
    const Engine::IDiContainerAdapter* _container = nullptr;
    std::shared_ptr<FtueBehaviourBase> _current; // until the next one starts
};

} // namespace Korvane::Client
