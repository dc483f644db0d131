#pragma once
#include "combat_engine/hybrid/HandController.h"
#include "combat_engine/hybrid/HybridOperations.h"

namespace Korvane::Combat::Hybrid {

/// Draws cards for the current team and tracks its combatants' ultimate charge.
class CardController : public IHybridOperations {
public:
    CardController(CombatState& state, HandController& hand, int ultimateChargeCapacity, CardEvents& events)
        : _state(state), _hand(hand), _ultimateChargeCapacity(ultimateChargeCapacity), _events(events) {}

    /// Removes dead combatants' cards and refills the hand.
    void StartTurn();
    void Reshuffle(int level1Weight, int level2Weight, int level3Weight) override;
    /// A full meter stays as it is until its card is drawn.
    void IncreaseUltimateCharge(CombatantState& combatant, int amount) override;

private:
    struct DeckEntry {
        CombatantState* Owner;
        const AbilityState* Ability;
    };
    using Deck = boost::container::small_vector<DeckEntry, 24>;

    void DrawCards(int level1Weight, int level2Weight, int level3Weight);
    /// The living fighters' abilities of that type. Special ones need a full ultimate meter.
    Deck PrepareDeck(AbilityType type) const;
    int DrawLevel(int level1Weight, int level2Weight, int level3Weight);
    void SetUltimateCharge(CombatantState& combatant, int charge);

    CombatState& _state;
    HandController& _hand;
    const int _ultimateChargeCapacity;
    CardEvents& _events;
};

} // namespace Korvane::Combat::Hybrid
