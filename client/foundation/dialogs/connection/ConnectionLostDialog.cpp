#include "client/foundation/dialogs/connection/ConnectionLostDialog.h"
#include "client/foundation/log/ILog.h"

namespace Korvane::Client {

void ConnectionLostDialog::Created() {
    Listen(_retryButton->Clicked, [] { Log::Instance().Info("Clicked retry!"); });
}

} // namespace Korvane::Client
