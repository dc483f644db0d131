#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include "client/services/battle/CombatModels.h"

namespace Korvane::Client {

/// Who plays the player's side of a Hybrid battle from now on. Not used by the app.
struct PlayerInputModeChangedMessage : TinyMessageBase {
    PlayerInputModeChangedMessage(const std::shared_ptr<void>& sender, PlayerInputMode hybridInputMode)
        : TinyMessageBase(sender), HybridInputMode(hybridInputMode) {}
    PlayerInputMode HybridInputMode;
};

} // namespace Korvane::Client
