#include "client/start/StartFailure.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "common/container/ServiceLocator.h"
#include "common/errors/Log.h"
#include "common/http/HttpTransport.h"
#include "common/tasks/Waits.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "gateway/ApiGatewayClient.h"

namespace Korvane::Client {

template <class T> static bool IsA(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const T&) {
        return true;
    } catch (...) {
        return false;
    }
}

Task<> HandleStartFailure(std::exception_ptr failure) {
    if (!IsA<ForbiddenException>(failure) && !IsA<ConnectionException>(failure) && !IsA<TimeoutException>(failure) &&
        !IsA<ServerException>(failure))
        CatchAndLog("dropping the game data",
                    [] { ServiceLocator<Gateway::ApiGatewayClient>::Service().DropCachedGameData(); });

    co_await NextFrame(); // a failed request opens its dialog with the next tick
    if (ServiceLocator<IUiService>::Service().GetById(UiId::ConnectionError)) co_return;
    static constexpr const char* QuitButton = "StartFailure.Button.Quit";
    const GenericDialogHandlerBase dialog{"The game could not start.\n\n" + ExceptionMessage(failure), "Quit",
                                          QuitButton,
                                          [](const ButtonEventMessage& pressed) { return pressed.Id == QuitButton; }};
    co_await dialog.ShowAsync();
    Engine::Screen::Get().Close();
    Engine::World::Get().Quit();
}

} // namespace Korvane::Client
