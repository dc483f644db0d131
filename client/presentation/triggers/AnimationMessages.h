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

/// An ability's timeline or projectile has reached the moment at which this target is hit.
struct TriggerDamageOnTargetMessage : SimpleTinyMessageBase {
    explicit TriggerDamageOnTargetMessage(int targetIndex) : TargetIndex(targetIndex) {}
    int TargetIndex;
};

/// The same for one of several hits that share the damage.
struct TriggerMultipleDamageOnTargetMessage : SimpleTinyMessageBase {
    TriggerMultipleDamageOnTargetMessage(int targetIndex, int numberOfTimes, int currentNumber)
        : TargetIndex(targetIndex), NumberOfTimes(numberOfTimes), CurrentNumber(currentNumber) {}
    int TargetIndex, NumberOfTimes, CurrentNumber;
};

struct TriggerShowGachaResultMessage : SimpleTinyMessageBase {};
struct TriggerActiveGachaCloseButtonMessage : SimpleTinyMessageBase {};

/// Publishes on the game's message bus, for clips and state behaviours, which get no injection.
void PublishFromAnimation(const ITinyMessage& message);

} // namespace Korvane::Client
