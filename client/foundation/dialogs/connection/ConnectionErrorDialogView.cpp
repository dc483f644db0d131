#include "client/foundation/dialogs/connection/ConnectionErrorDialogView.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

void ConnectionErrorDialogView::InitializeInternal() {
    _messenger->Publish(ConnectionErrorMessage());
    for (const auto& canvas : World::Get().FindAll<Canvas>())
        if (canvas.get() != &uiService().UiCanvas()) canvas->object().SetActive(false);
}

void ConnectionErrorDialogView::Updated() { object().SetLastSibling(); }

} // namespace Korvane::Client
