#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"
#include <any>
#include <functional>
#include <map>
#include <string>

namespace Korvane::Client {
class ITinyMessengerService;

/// Decides what is heard when the game tells something. It throws when it is given other arguments than its own.
using AudioHandler = std::function<void(const std::any& args)>;

/// All there are, by the names of their events.
const std::map<std::string, AudioHandler>& AudioHandlers();

/// The music steps back while the player is asked whether to leave the battle.
class PauseAudioHandler : public Common::IInitializable {
public:
    explicit PauseAudioHandler(ITinyMessengerService& messenger) : _messenger(messenger) {}
    void Initialize() override;

private:
    ITinyMessengerService& _messenger;
    Common::Subscription _buttons;
};

} // namespace Korvane::Client
