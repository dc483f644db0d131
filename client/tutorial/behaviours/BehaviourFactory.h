#pragma once
#include "client/tutorial/FtueBehaviour.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {

/// The object that executes a record once. Null if a view, the battle or nobody executes its type, or if it waits for
/// an ability that `parameter` doesn't name.
std::shared_ptr<FtueBehaviourBase> CreateBehaviour(const FtueStepBehaviour& behaviour, const std::string& parameter,
                                                   const IDiContainerAdapter& container);

} // namespace Korvane::Client
