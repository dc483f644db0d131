#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "common/container/ServiceLocator.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<bool> WaitForInput(std::string message, std::string expectedButtonId, std::vector<GenericDialogButton> buttons,
                        MessageFilter<ButtonEventMessage> answers) {
    auto& messenger = ServiceLocator<ITinyMessengerService>::Service();
    GenericDialogUiState state{.HeaderText = std::move(message)};
    for (const auto& [text, value] : buttons)
        state.ButtonsData.push_back(
            {text, {Callback::NoOwner(), [&messenger, value] { messenger.Publish(ButtonEventMessage(value)); }}});

    const Completion<bool> answer;
    const auto subscription = messenger.Subscribe<ButtonEventMessage>(
        [answer, expectedButtonId](const ButtonEventMessage& pressed) {
            MainQueue::Post([answer, expected = pressed.Id == expectedButtonId] { answer.Set(expected); });
        },
        std::move(answers));
    auto& uiService = ServiceLocator<IUiService>::Service();
    auto& dialog = uiService.Create(UiId::GenericDialog, state);
    const UiBaseDisplay display(uiService, dialog);
    co_await WhenAny({answer.task(), dialog.Closed()});
    co_return answer.task().done() && answer.task().Result();
}

static const std::string& OrDefault(const std::string& text, const std::string& fallback) {
    return text.empty() ? fallback : text;
}

FindResourceDialogHandler::FindResourceDialogHandler(const std::string& buttonText, const std::string& buttonValue,
                                                     const std::string& dialogText)
    : GenericDialogHandlerBase{OrDefault(dialogText, "Heroes can be found in the shop, in events and in the campaign!"),
                               OrDefault(buttonText, "Ok"),
                               OrDefault(buttonValue, "GenericDialog.Button.Find"),
                               {}} {}

} // namespace Korvane::Client
