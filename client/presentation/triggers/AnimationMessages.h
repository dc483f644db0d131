#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include <string>

namespace Korvane::Client {

/// An animation has reached the moment of this name, such as "HeroesArrival".
struct TriggerAnimationMessage : SimpleTinyMessageBase {
    explicit TriggerAnimationMessage(std::string triggerName) : TriggerName(std::move(triggerName)) {}
    std::string TriggerName;
};

/// A character's level-up animation has ended.
struct LevelUpCompleteMessage : SimpleTinyMessageBase {};

/// Publishes on the game's message bus, for clips and state behaviours, which get no injection.
void PublishFromAnimation(const ITinyMessage& message);

} // namespace Korvane::Client
