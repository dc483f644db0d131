#include "client/foundation/dialogs/PauseDialog.h"

namespace Korvane::Client {

void PauseDialog::Started() {
    Listen(_confirmButton->Clicked, [this] { OnConfirmCallback(); });
    Listen(_cancelButton->Clicked, [this] { object().SetActive(false); });
}

void PauseDialog::Show() { object().SetActive(true); }

} // namespace Korvane::Client
