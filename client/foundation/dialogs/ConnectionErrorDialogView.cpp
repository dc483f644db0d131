#include "client/foundation/dialogs/ConnectionErrorDialogView.h"
#include "client/foundation/ui/IUiService.h"
#include "client/tutorial/FtueService.h"
#include "common/container/ServiceLocator.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

void ConnectionErrorDialogView::InitializeInternal() {
    if (auto* tutorial = ServiceLocator<FtueService>::Find()) tutorial->LockFtue();
    for (const auto& canvas : World::Get().FindAll<Canvas>())
        if (canvas.get() != &uiService().UiCanvas()) canvas->object().SetActive(false);
}

void ConnectionErrorDialogView::Updated() { object().SetLastSibling(); }

} // namespace Korvane::Client
