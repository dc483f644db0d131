#include "client/main/scene/MainScene.h"
#include "client/foundation/ui/IUiService.h"

namespace Korvane::Client {

Routine MainScene::Initialize(std::shared_ptr<MainSceneContext>) {
    co_await NextFrame(); // the hall is drawn once before it is seen
    for (const auto id : {UiId::InitialLoadingOverlay, UiId::LoadingOverlay})
        if (const auto cover = _uiService->GetById(id))
            if (!_uiService->Close(cover)) _uiService->Pop(); // nothing else is open yet
}

} // namespace Korvane::Client
