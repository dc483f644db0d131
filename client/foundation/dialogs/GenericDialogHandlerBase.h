#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"

namespace Korvane::Client {

struct GenericDialogButton {
    std::string Text, Value; // the label, and the id of its `ButtonEventMessage`
};

/// Shows a generic dialog and completes at the first button event, with whether it had the expected id. Without a
/// filter any button of the game counts; "back" gives false.
Task<bool> WaitForInput(std::string message, std::string expectedButtonId, std::vector<GenericDialogButton> buttons,
                        MessageFilter<ButtonEventMessage> answers = {});

/// A dialog with a text and one button. Derive from it to set the texts:
/// `if (co_await RetryToConnectDialogHandler().ShowAsync()) Retry();`
struct GenericDialogHandlerBase {
    std::string DialogText, ButtonText, ButtonValue;
    MessageFilter<ButtonEventMessage> Answers;

    /// Whether its own button closed it.
    Task<bool> ShowAsync() const { return WaitForInput(DialogText, ButtonValue, {{ButtonText, ButtonValue}}, Answers); }
};

/// Explains where heroes can be found. Non-empty arguments replace the default texts.
struct FindResourceDialogHandler : GenericDialogHandlerBase {
    explicit FindResourceDialogHandler(const std::string& buttonText = "", const std::string& buttonValue = "",
                                       const std::string& dialogText = "");
};

} // namespace Korvane::Client
