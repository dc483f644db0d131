#pragma once
#include "client/foundation/scenes/SceneBase.h"

namespace Engine {
class Camera;
class IDiContainerAdapter;
} // namespace Engine
namespace Korvane::Gateway {
class ErrorHandlingHttpClient;
}

namespace Korvane::Client {
class EventService;
class IUiService;

struct MainSceneContext : SceneContext {};

/// The hub scene, from which all features are reached.
class MainScene : public SceneBaseOf<MainSceneContext> {
public:
    void Construct(IUiService& uiService, EventService& events, Gateway::ErrorHandlingHttpClient& httpClient,
                   IDiContainerAdapter& diContainerAdapter) {
        _diContainerAdapter = &diContainerAdapter;
        _uiService = &uiService;
        _events = &events;
        _httpClient = &httpClient;
    }
    using SceneBaseOf::Initialize;
    Routine Initialize(std::shared_ptr<MainSceneContext> context) override;
    BOOST_DESCRIBE_CLASS(MainScene, (SceneBaseOf<MainSceneContext>), (), (), (_activeCamera))

protected:
    /// Creates the map and ends when it is loaded, or has failed to.
    Routine BuildLabyrinth();

private:
    Ref<Camera> _activeCamera;
    IDiContainerAdapter* _diContainerAdapter = nullptr;
    IUiService* _uiService = nullptr;
    EventService* _events = nullptr;
    Gateway::ErrorHandlingHttpClient* _httpClient = nullptr;
};

} // namespace Korvane::Client
