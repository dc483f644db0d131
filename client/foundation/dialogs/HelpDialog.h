#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// Explains the game. Both of its buttons close it.
class HelpDialog : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(HelpDialog, (UiBase), (), (), (_exitButton, _okButton))

private:
    void InitializeInternal() override;
    Ref<Button> _exitButton, _okButton;
};

} // namespace Korvane::Client
