#include "client/foundation/dialogs/ConnectionErrorDialogView.h"
#include "client/foundation/ui/IUiService.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

void ConnectionErrorDialogView::InitializeInternal() {
    for (const auto& canvas : World::Get().FindAll<Canvas>())
        if (canvas.get() != &uiService().UiCanvas()) canvas->object().SetActive(false);
}

void ConnectionErrorDialogView::Updated() { object().SetLastSibling(); }

} // namespace Korvane::Client
