#pragma once
#include "engine/scene/Callback.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A confirmation dialog that is part of a scene and is activated on demand.
class PauseDialog : public Component {
public:
    Callback OnConfirmCallback;
    void Show();
    BOOST_DESCRIBE_CLASS(PauseDialog, (Component), (), (), (_confirmButton, _cancelButton))

private:
    void Started() override;
    Ref<Button> _confirmButton, _cancelButton;
};

} // namespace Korvane::Client
