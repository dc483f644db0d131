#include "client/main/scene/MainScene.h"
#include "client/foundation/screens/IUiService.h"
#include "client/main/events/EventService.h"
#include "client/map/labyrinth/LabyrinthView.h"
#include "common/tasks/Waits.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/stage/Camera.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {

Routine MainScene::Initialize(std::shared_ptr<MainSceneContext>) {
    {
        const Gateway::TemporaryErrorHandlingHttpClientSignalDisabler errorSignalDisabler(
            *_httpClient); // the cached events suffice
        co_await TryAwait(_events->UpdateAllEventInstancesAsync(), "[MainScene] The events could not be read");
    }
    co_await BuildLabyrinth();
    co_await NextFrame(); // draw the hub once before revealing it
    for (const auto id : {UiId::InitialLoadingOverlay, UiId::LoadingOverlay})
        if (const auto overlay = _uiService->GetById(id))
            if (!_uiService->Close(overlay)) _uiService->Pop(); // nothing else is open yet
}

Routine MainScene::BuildLabyrinth() {
    auto& labyrinth = _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthView>(
        LabyrinthView::ResourcePath, object());
    labyrinth.Setup(*_activeCamera);
    co_await labyrinth.LoadLabyrinthScenesAsync();
    co_await NextFrame(); // an unlock sequence has raised its flag by then
}

} // namespace Korvane::Client
