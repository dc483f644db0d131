#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"

namespace Korvane::Client {

struct GenericDialogButton {
    std::string Text, Value; // what it says, and the id of its `ButtonEventMessage`
};

/// Asks with a generic dialog, and ends when that is closed. It is answered by the first button event: the result is
/// whether that was the expected one. Without a filter every button of the game answers; "back" is a no.
Task<bool> WaitForInput(std::string message, std::string expectedButtonId, std::vector<GenericDialogButton> buttons,
                        MessageFilter<ButtonEventMessage> answers = {});

/// A text with one button. Who has one of his own derives it and sets the texts:
/// `if (co_await RetryToConnectDialogHandler().ShowAsync()) Retry();`
struct GenericDialogHandlerBase {
    std::string DialogText, ButtonText, ButtonValue;
    MessageFilter<ButtonEventMessage> Answers;

    /// Whether its own button closed it.
    Task<bool> ShowAsync() const { return WaitForInput(DialogText, ButtonValue, {{ButtonText, ButtonValue}}, Answers); }
};

/// Tells where heroes come from. What is not empty takes the place of the usual text.
struct FindResourceDialogHandler : GenericDialogHandlerBase {
    explicit FindResourceDialogHandler(const std::string& buttonText = "", const std::string& buttonValue = "",
                                       const std::string& dialogText = "");
};

} // namespace Korvane::Client
