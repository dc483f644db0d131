#include "client/tutorial/FtueConnectionErrorHandler.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/services/tutorial/FtueService.h"

namespace Korvane::Client {

void FtueConnectionErrorHandler::Initialize() {
    _subscription = _messenger.Subscribe<ConnectionErrorMessage>(
        [this](const ConnectionErrorMessage&) { _ftueService.LockFtue(); });
}

} // namespace Korvane::Client
