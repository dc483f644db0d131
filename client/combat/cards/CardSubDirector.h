#pragma once
#include "combat_engine/state/CombatState.h"
#include "common/events/Event.h"
#include <deque>

namespace Korvane::Combat::Hybrid {
struct CardEvents;
}

namespace Korvane::Client {
using namespace Common;
class CombatService;

/// Carries what happens to the player's cards from the thread on which the battle is played to the screens.
class CardSubDirector {
public:
    CardSubDirector(Combat::Hybrid::CardEvents& battle, const Combat::CombatState& combatState,
                    CombatService& combatService);
    CardSubDirector(const CardSubDirector&) = delete;

    /// Shows all that has happened since the last call, in order. Not while an action is executed.
    void ResolveCardEvents();

    /// By the id of the ability's definition: its cards can be played again, or not for now.
    void AbilityEnabled(const Guid& abilityId) const;
    void AbilityDisabled(const Guid& abilityId) const;

    /// Nothing is shown any more.
    void Terminate();

private:
    template <class Event, class Args> void Queue(Event& event, void (CombatService::*show)(const Args&));

    const Combat::CombatState& _combatState;
    CombatService& _combatService;
    std::deque<std::function<void()>> _eventQueue;
    std::vector<Subscription> _listening;
};

} // namespace Korvane::Client
