#include "client/foundation/dialogs/connection/NetworkErrorSignalHandler.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"

namespace Korvane::Client {

void NetworkErrorSignalHandler::Initialize() {
    _httpClientErrors.emplace(_signalBus, [this](auto&) { ++_failures; });
}

void NetworkErrorSignalHandler::Tick() {
    if (_failures == 0) return;
    --_failures;
    _uiService.CreateAndShow(UiId::ConnectionError);
}

} // namespace Korvane::Client
