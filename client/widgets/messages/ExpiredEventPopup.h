/*
 * Opens the general message dialog through the UI service with a fixed text about an expired
 * event.
 */
#pragma once
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"

namespace Korvane::Client {

inline void ShowExpiredEventPopup(IUiService& uiService) {
    uiService.CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "This event has expired!"});
}

} // namespace Korvane::Client
