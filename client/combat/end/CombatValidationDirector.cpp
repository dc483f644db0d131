#include "client/combat/end/CombatValidationDirector.h"
#include "client/combat/end/CombatValidation.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "common/container/ServiceLocator.h"
#include "common/tasks/Waits.h"
#include <optional>

namespace Korvane::Client {

/// Reacts only to its own button and to leaving the battle, which also cancels the waiting director.
struct RetryToConnectDialogHandler : GenericDialogHandlerBase {
    RetryToConnectDialogHandler()
        : GenericDialogHandlerBase{"Connection to server lost", "Reconnect", "GenericDialog.Button.Reconnect",
                                   [](const ButtonEventMessage& pressed) {
                                       return pressed.Id == "GenericDialog.Button.Reconnect" ||
                                              pressed.Id == ButtonIds::GoToLevelSelectScreen;
                                   }} {}
};

struct RefusedBattleDialogHandler : GenericDialogHandlerBase {
    RefusedBattleDialogHandler()
        : GenericDialogHandlerBase{"The judges watched this battle again and got another result. It doesn't count.",
                                   "Oh well",
                                   "GenericDialog.Button.RefusedBattle",
                                   {}} {}
};

/// Whether the gateway has read the request and will never accept it. After any other failure it may have accepted it.
static bool IsRefusal(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const ForbiddenException&) {
        return true;
    } catch (const ArgumentException&) {
        return true;
    } catch (const InvalidOperationException&) {
        return true;
    } catch (...) {
        return false;
    }
}

CombatValidationDirector::CombatValidationDirector(std::shared_ptr<CombatValidation> combatValidation)
    : _combatValidation(std::move(combatValidation)) {
    MainQueue::RunOrPost([validation = _combatValidation] { validation->ValidationTask(); });
}

Task<> CombatValidationDirector::ExecuteAsync() {
    co_await RealTimeDelay(std::chrono::seconds(1));
    while (!co_await HandleValidationAsync()) _combatValidation->Start();
    if (_combatValidation->IsAccepted()) co_return _combatValidation->PublishResult();
    co_await RefusedBattleDialogHandler().ShowAsync();
    ServiceLocator<ITinyMessengerService>::Service().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
}

Task<bool> CombatValidationDirector::HandleValidationAsync() {
    std::exception_ptr failure;
    try {
        const auto validation = _combatValidation->ValidationTask();
        std::optional<UiBaseDisplay> spinner;
        if (!validation.done()) spinner.emplace(UiId::SpinnerOverlay);
        co_await validation;
    } catch (...) {
        failure = std::current_exception();
    }
    if (!failure) co_return true;
    LogError("[CombatValidation] " + ExceptionMessage(failure) + "\n" + _combatValidation->Recording);
    if (!_combatValidation->IsAccepted() && IsRefusal(failure)) co_return true;
    while (!co_await RetryToConnectDialogHandler().ShowAsync()) {
    } // the back button shows the dialog again
    co_return false;
}

} // namespace Korvane::Client
