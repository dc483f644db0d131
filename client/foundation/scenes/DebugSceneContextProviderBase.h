#pragma once
#include "client/foundation/scenes/SceneBase.h"

namespace Korvane::Client {

/// Lets a developer start the game in the scene that carries it. It does nothing in an ordinary start.
class DebugSceneContextProviderBase : public Component {
public:
    /// Called on the scene's template once the services are initialised. Also sets the state that the scene expects.
    virtual std::shared_ptr<SceneContext> CreateContext() const = 0;
    BOOST_DESCRIBE_CLASS(DebugSceneContextProviderBase, (Component), (), (), ())
};

} // namespace Korvane::Client
