#include "client/main/scene/MainScene.h"
#include "client/foundation/ui/IUiService.h"
#include "client/main/events/EventService.h"
#include "common/errors/Log.h"

namespace Korvane::Client {

Routine MainScene::Initialize(std::shared_ptr<MainSceneContext>) {
    try {
        co_await _events->UpdateAllEventAsync();
        co_await _events->UpdateAllEventInstancesAsync();
    } catch (...) { // those that are known already will do
        LogFailure("[MainScene] The events could not be read", std::current_exception());
    }
    co_await NextFrame(); // the hall is drawn once before it is seen
    for (const auto id : {UiId::InitialLoadingOverlay, UiId::LoadingOverlay})
        if (const auto cover = _uiService->GetById(id))
            if (!_uiService->Close(cover)) _uiService->Pop(); // nothing else is open yet
}

} // namespace Korvane::Client
