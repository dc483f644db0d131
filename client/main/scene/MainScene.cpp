#include "client/main/scene/MainScene.h"
#include "client/foundation/ui/IUiService.h"
#include "client/main/events/EventService.h"
#include "common/tasks/Waits.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {

Routine MainScene::Initialize(std::shared_ptr<MainSceneContext>) {
    {
        const Gateway::TemporaryErrorHandlingHttpClientSignalDisabler known(*_httpClient); // will do without new ones
        co_await Succeeds(_events->UpdateAllEventInstancesAsync(), "[MainScene] The events could not be read");
    }
    co_await NextFrame(); // the hall is drawn once before it is seen
    for (const auto id : {UiId::InitialLoadingOverlay, UiId::LoadingOverlay})
        if (const auto cover = _uiService->GetById(id))
            if (!_uiService->Close(cover)) _uiService->Pop(); // nothing else is open yet
}

} // namespace Korvane::Client
