#pragma once

namespace Korvane::Client {
class CardSubDirector;
struct StatusEffectsSnapshot;

/// Keeps a hero's cards locked while it is stunned, silenced or asleep.
class CardLockEffectHandler {
public:
    explicit CardLockEffectHandler(CardSubDirector& cardSubDirector) : _cardSubDirector(cardSubDirector) {}

    /// Locks or unlocks the cards of each hero in the snapshot.
    void ApplyCardLocks(const StatusEffectsSnapshot& statusEffects) const;

private:
    CardSubDirector& _cardSubDirector;
};

} // namespace Korvane::Client
