#pragma once
#include "combat_engine/manager/CombatManagerBase.h"

namespace Korvane::Client {

/// Records whether a turn, a wave or the battle ends while this object exists.
class EndTurnListener {
public:
    explicit EndTurnListener(Combat::CombatManagerBase& combatManager) {
        for (auto* event : {&combatManager.TurnCompleted, &combatManager.WaveCompleted, &combatManager.CombatCompleted,
                            &combatManager.PlayerTeamDead})
            _subscriptions.push_back(event->Subscribe([this](auto&) { TurnEnded = true; }));
    }
    EndTurnListener(const EndTurnListener&) = delete;
    bool TurnEnded = false;

private:
    std::vector<Common::Subscription> _subscriptions;
};

} // namespace Korvane::Client
