#pragma once
#include "client/foundation/audio/AudioEventHandlers.h"
#include "common/container/Services.h"
#include "common/events/Event.h"

namespace Korvane::Client {
class ITinyMessengerService;

/// All handlers, by event name.
const std::map<std::string, AudioHandler>& AudioHandlers();

struct CombatMusicAudioHandler {
    /// The stage of a battle's music for that many living enemies.
    static const char* ConvertNumberToString(int value) { return value == 1 ? "C" : value == 2 ? "B" : "A"; }
};

/// Ducks the music while the battle's quit confirmation is open.
class PauseAudioHandler : public Common::IInitializable {
public:
    explicit PauseAudioHandler(ITinyMessengerService& messenger) : _messenger(messenger) {}
    void Initialize() override;

private:
    ITinyMessengerService& _messenger;
    Common::Subscription _buttons;
};

} // namespace Korvane::Client
