#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include <string>
#include <vector>

namespace Korvane::Combat {
class CombatantState;
}

/// What the UI and battles could tell others. Nothing in the app listens.
namespace Korvane::Client {

/// Not used by the app: a Classic battle listens to `AbilityButtonClickedMessage`.
struct AbilityButtonClickedEvent : SimpleTinyMessageBase {
    explicit AbilityButtonClickedEvent(int abilityId = 0) : AbilityId(abilityId) {}
    int AbilityId;
};

/// The combatants of an ability whose result has been shown. It is fired on the signal bus, not the message bus; the
/// pointers are valid during the delivery. Nothing in the app listens to it.
struct TriggerCombatantStateResultMessage {
    const Combat::CombatantState* AbilityResultAttacker = nullptr;
    std::vector<const Combat::CombatantState*> AbilityResultTargets;
};

/// Not used by the app, which calls `ShowTextMessage`.
struct TextMessageEvent : SimpleTinyMessageBase {
    explicit TextMessageEvent(std::string message) : Message(std::move(message)) {}
    std::string Message;
};

/// Not used by the app, which listens to the `PlayerResourceChangedSignal`.
struct PlayerResourceModifiedMessage : SimpleTinyMessageBase {
    explicit PlayerResourceModifiedMessage(std::string resourceId) : ResourceIdModified(std::move(resourceId)) {}
    std::string ResourceIdModified;
};

} // namespace Korvane::Client
