#pragma once
#include "combat_engine/state/CombatState.h"
#include "common/events/Event.h"
#include <deque>
#include <set>

namespace Korvane::Combat::Hybrid {
struct CardEvents;
}

namespace Korvane::Client {
using namespace Common;
class CombatService;

/// Queues the player's card events on the battle thread and forwards them to the UI.
class CardSubDirector {
public:
    CardSubDirector(Combat::Hybrid::CardEvents& battle, const Combat::CombatState& combatState,
                    CombatService& combatService);
    CardSubDirector(const CardSubDirector&) = delete;
    virtual ~CardSubDirector() = default;

    /// Forwards all queued events in order. Don't call it while an action is executing.
    virtual void ResolveCardEvents();

    /// Unlocks or locks an ability's cards, by the id of its definition.
    void AbilityEnabled(const Guid& abilityId) const;
    void AbilityDisabled(const Guid& abilityId) const;
    /// Locks or unlocks all of a hero's cards, if that changes anything.
    void SetLocked(const Combat::CombatantState& hero, bool isLocked);

    /// Unsubscribes and drops the queued events.
    void Terminate();

protected:
    /// Card events are queued only while this holds.
    virtual bool IsPlayerTurn() const;

private:
    template <class Event, class Args> void Queue(Event& event, void (CombatService::*show)(const Args&));

    const Combat::CombatState& _combatState;
    CombatService& _combatService;
    std::deque<std::function<void()>> _eventQueue;
    std::set<const Combat::CombatantState*> _lockedHeroes;
    std::vector<Subscription> _subscriptions;
};

} // namespace Korvane::Client
