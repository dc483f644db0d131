#pragma once
#include "client/combat/CombatServices.h"
#include "combat_engine/state/CombatantState.h"
#include "common/events/Event.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

/// What happens around a landing ability: its banner, and the arrival of the other heroes.
class LandingAbilitySubDirector {
public:
    /// The heroes who are alive now will arrive.
    LandingAbilitySubDirector(const CombatServices& services, const Combat::CombatantList& playerCombatants,
                              Combat::CombatantList enemyCombatants, const Combat::CombatantState& leader);

    /// Shows the banner and the enemies' bars. From now on the animation trigger "HeroesArrival" starts the arrival.
    void Execute();
    /// Starts the arrival unless it has started; the task ends when it is over.
    Task<> HeroArrivalTask();
    void Terminate() { _animationTriggered = {}; }

private:
    const CombatServices& _services;
    const Combat::CombatantList _livingHeroes, _enemyCombatants;
    const Combat::CombatantState& _leader;
    Subscription _animationTriggered;
    std::optional<Task<>> _heroArrival;
};

} // namespace Korvane::Client
