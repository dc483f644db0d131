#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/ui/IUiService.h"
#include "common/container/ServiceLocator.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<bool> WaitForInput(std::string message, std::string expectedButtonId, std::vector<GenericDialogButton> buttons,
                        MessageFilter<ButtonEventMessage> answers) {
    auto& messenger = ServiceLocator<ITinyMessengerService>::Service();
    GenericDialogUiState state{.HeaderText = std::move(message)};
    for (const auto& [text, value] : buttons)
        state.ButtonsData.push_back(
            {text, {Callback::ForEver(), [&messenger, value] { messenger.Publish(ButtonEventMessage(value)); }}});

    const Completion<bool> answer;
    const auto answering = messenger.Subscribe<ButtonEventMessage>(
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

static const std::string& OneOf(const std::string& text, const std::string& usual) {
    return text.empty() ? usual : text;
}

FindResourceDialogHandler::FindResourceDialogHandler(const std::string& buttonText, const std::string& buttonValue,
                                                     const std::string& dialogText)
    : GenericDialogHandlerBase{OneOf(dialogText, "Heroes can be found in the shop, in events and in the campaign!"),
                               OneOf(buttonText, "Ok"),
                               OneOf(buttonValue, "GenericDialog.Button.Find"),
                               {}} {}

} // namespace Korvane::Client
