#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include <any>
#include <functional>
#include <map>
#include <string>

namespace Korvane::Client {
class ITinyMessengerService;
class IUiService;

/// Decides what is heard when the game tells something. It throws when it is given other arguments than its own.
using AudioHandler = std::function<void(const std::any& args)>;

/// All there are, by the names of their events.
const std::map<std::string, AudioHandler>& AudioHandlers();

/// The music steps back as long as the player is asked whether to leave the battle.
class PauseAudioHandler : public Common::IInitializable, public Common::Service {
public:
    PauseAudioHandler(ITinyMessengerService& messenger, const IUiService& uiService)
        : _messenger(messenger), _uiService(uiService) {}
    void Initialize() override;

private:
    Common::Task<> PauseUntilAnswered() const;
    ITinyMessengerService& _messenger;
    const IUiService& _uiService;
    Common::Subscription _buttons;
};

} // namespace Korvane::Client
