#pragma once
#include "common/container/Services.h"

namespace Korvane::Client {
class IUiService;
class ITinyMessengerService;

/// The "back" key closes the current screen. In a battle it first asks whether to leave. An
/// overlay that keeps touches from the rest keeps the key from it, too.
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
