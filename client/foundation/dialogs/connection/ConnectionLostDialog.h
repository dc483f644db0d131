#pragma once
#include "client/foundation/named_ui/Elements.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

class ConnectionLostDialog : public UISystem::DialogBase {
public:
    BOOST_DESCRIBE_CLASS(ConnectionLostDialog, (UISystem::DialogBase), (), (), (_retryButton))

private:
    void Created() override;
    Ref<Button> _retryButton;
};

} // namespace Korvane::Client
