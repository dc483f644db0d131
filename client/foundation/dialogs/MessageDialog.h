#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

struct MessageDialogState : UiState {
    std::string Message;
};

/// Shows a message. Its button closes it.
class MessageDialog : public UiBaseOf<MessageDialogState> {
public:
    BOOST_DESCRIBE_CLASS(MessageDialog, (UiBaseOf<MessageDialogState>), (), (), (_message, _okButton))

private:
    void InitializeInternal() override;
    Ref<Label> _message;
    Ref<Button> _okButton;
};

} // namespace Korvane::Client
