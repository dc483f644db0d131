#include "client/foundation/dialogs/HelpDialog.h"

namespace Korvane::Client {

void HelpDialog::InitializeInternal() {
    RegisterCloseButton(*_exitButton);
    RegisterCloseButton(*_okButton);
}

} // namespace Korvane::Client
