#include "client/combat/end/CombatValidationDirector.h"
#include "client/combat/end/CombatValidation.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/ui/IUiService.h"
#include "common/http/HttpTransport.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

/// Only its own button and what leaves the battle answer it. In the latter case nobody waits any more.
struct RetryToConnectDialogHandler : GenericDialogHandlerBase {
    RetryToConnectDialogHandler()
        : GenericDialogHandlerBase{"Connection to server lost", "Reconnect", "GenericDialog.Button.Reconnect",
                                   [](const ButtonEventMessage& pressed) {
                                       return pressed.Id == "GenericDialog.Button.Reconnect" ||
                                              pressed.Id == "GoToLevelSelectScreen";
                                   }} {}
};

/// Whether another attempt may end better. A battle that the gateway refuses stays refused.
static bool IsWorthRetrying(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const ConnectionException&) {
        return true;
    } catch (const TimeoutException&) {
        return true;
    } catch (const ServerException&) {
        return true;
    } catch (...) {
        return false;
    }
}

CombatValidationDirector::CombatValidationDirector(std::shared_ptr<CombatValidation> combatValidation)
    : _combatValidation(std::move(combatValidation)) {
    MainQueue::RunHere([validation = _combatValidation] { validation->ValidationTask(); });
}

Task<> CombatValidationDirector::ExecuteAsync() {
    co_await Delay(std::chrono::seconds(1));
    while (!co_await HandleValidationAsync()) _combatValidation->Start();
    _combatValidation->ShowResult();
}

Task<bool> CombatValidationDirector::HandleValidationAsync() {
    std::exception_ptr failure;
    try {
        const UiBaseDisplay waiting(UiId::SpinnerOverlay);
        co_await _combatValidation->ValidationTask();
    } catch (...) {
        failure = std::current_exception();
    }
    if (!failure) co_return true;
    LogError("[CombatValidation] " + TextOf(failure) + "\n" + _combatValidation->Recording);
    if (!IsWorthRetrying(failure)) co_return true;
    while (!co_await RetryToConnectDialogHandler().ShowAsync()) {
    } // "back" is no answer
    co_return false;
}

} // namespace Korvane::Client
