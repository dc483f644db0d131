#pragma once
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "combat_engine/manager/CombatEvent.h"

namespace Korvane::Combat::Hybrid {

/// The events that Hybrid mode adds to the common combat events.
struct CardEvents {
    CombatEvent<CardEventArgs> CardGained;
    CombatEvent<CardLostEventArgs> CardLost;
    CombatEvent<CardMergeEventArgs> CardMerged;
    CombatEvent<UltimateMeterEventArgs> UltimateMeterChanged;
};

/// False while the owner is dead, asleep or stunned, or the ability not ready.
bool CanPlay(const Card& card);

/// Changes the hand of the team whose turn it is. Equal neighbours merge at once into a card of the next level.
class HandController {
public:
    HandController(CombatState& state, const HandSizeCalculator& calculator, CardEvents& events)
        : _order(state.CurrentTurnOrder), _calculator(calculator), _events(events), _lastCardId(state.LastCardId) {}

    std::vector<Card>& Cards() const { return _order.CurrentTeam->Hand; }
    int GetHandSize() const { return _calculator.Calculate(*_order.CurrentTeam); }
    bool IsFull() const { return int(Cards().size()) >= GetHandSize(); }

    void AddCard(CombatantState& owner, const AbilityState& ability, int level);
    /// Throws an ArgumentException when the hand doesn't hold it.
    const Card& GetCard(const Guid& cardId) const;
    Card PlayCard(const Guid& cardId);
    /// Throws an InvalidOperationException when the hand doesn't hold it, an IndexOutOfRangeException for a position
    /// outside the hand.
    void MoveCard(const Guid& cardId, int position);

    template <class Condition> void RemoveCards(CardLostReason reason, Condition condition) {
        for (std::size_t i = 0; i < Cards().size();)
            if (condition(Cards()[i]))
                RemoveCard(i, reason);
            else
                ++i;
        CheckForMerges();
    }

private:
    /// Card ids are sequential, so client and gateway generate the same ones.
    Guid CreateId() { return AsGuid(++_lastCardId); }
    Card RemoveCard(std::size_t index, CardLostReason reason);
    void CheckForMerges();

    TurnOrderState& _order;
    HandSizeCalculator _calculator;
    CardEvents& _events;
    std::int64_t& _lastCardId;
};

} // namespace Korvane::Combat::Hybrid
