#pragma once
#include "client/foundation/scenes/SceneBase.h"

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
    void Construct(IUiService& uiService, EventService& events, Gateway::ErrorHandlingHttpClient& httpClient) {
        _uiService = &uiService;
        _events = &events;
        _httpClient = &httpClient;
    }
    using SceneBaseOf::Initialize;
    Routine Initialize(std::shared_ptr<MainSceneContext> context) override;
    BOOST_DESCRIBE_CLASS(MainScene, (SceneBaseOf<MainSceneContext>), (), (), ())

private:
    IUiService* _uiService = nullptr;
    EventService* _events = nullptr;
    Gateway::ErrorHandlingHttpClient* _httpClient = nullptr;
};

} // namespace Korvane::Client
