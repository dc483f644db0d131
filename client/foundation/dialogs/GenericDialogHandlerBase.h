#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/ui/IUiService.h"

namespace Korvane::Client {

struct GenericDialogButton {
    std::string Text, Value; // what it says, and the id of its `ButtonEventMessage`
};

/// A generic dialog that is answered by the message bus: open until a button event comes, or until this is gone.
class GenericDialogAwaiter {
public:
    /// Which button events answer it; none: every one, also from outside the dialog.
    using Filter = MessageFilter<ButtonEventMessage>;
    GenericDialogAwaiter(std::string message, std::string expectedButtonId, std::vector<GenericDialogButton> buttons,
                         Filter answers = {});
    ~GenericDialogAwaiter();

    /// Whether it was the expected button. Cancelled when this goes without an answer.
    Task<bool> WaitForInputTask() const { return _answer.task(); }

private:
    Completion<bool> _answer;
    Ref<UiBase> _dialog;
    Subscription _buttonEvents;
};

/// Says something with one button, and goes on when the dialog is gone.
class GenericDialogHandlerBase {
public:
    virtual ~GenericDialogHandlerBase() = default;
    /// Whether it was the dialog's own button that answered it. One of the two callbacks has run by then.
    Task<bool> ShowAsync(Callback expectedButtonPressedHandle = {}, Callback unexpectedButtonPressedHandle = {}) const;

protected:
    virtual std::string ButtonText() const = 0;
    virtual std::string ButtonValue() const = 0;
    virtual std::string DialogText() const = 0;
    /// Which button events answer the dialog; none: every one.
    virtual GenericDialogAwaiter::Filter Answers() const { return {}; }
};

} // namespace Korvane::Client
