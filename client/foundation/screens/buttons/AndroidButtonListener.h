#pragma once
#include "common/container/Services.h"

namespace Korvane::Client {
class IUiService;
class ITinyMessengerService;

/// Handles the "back" key: closes a panel of the current screen or the screen, or in a battle asks whether to leave.
/// The hub, which can't be closed, gets a "GoBack" message. An overlay that blocks input blocks the key too, and so
/// does an `InputBlock`.
class AndroidButtonListener : public Common::ITickable {
public:
    AndroidButtonListener(IUiService& uiService, ITinyMessengerService& messenger)
        : _uiService(uiService), _messenger(messenger) {}
    void Tick() override;

private:
    IUiService& _uiService;
    ITinyMessengerService& _messenger;
};

} // namespace Korvane::Client
