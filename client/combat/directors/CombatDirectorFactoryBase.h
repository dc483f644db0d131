#pragma once
#include "client/combat/directors/ICombatDirector.h"
#include "combat_engine/manager/CombatManagerBase.h"

namespace Korvane::Client {

/// Makes directors of what the battle reports, on the thread that does. The constructors of its factories say of what:
///
///     DoorFactory(Combat::CombatManagerBase& combatManager) {
///         Listen(combatManager.WaveStarted, [this](Combat::CombatState& combat) {
///             DirectorCreated(std::make_shared<DoorDirector>(combat.Dungeon.CurrentWaveIndex));
///         });
///     }
class CombatDirectorFactoryBase {
public:
    virtual ~CombatDirectorFactoryBase() = default;
    Event<std::shared_ptr<ICombatDirector>> DirectorCreated;
    /// It makes nothing any more.
    virtual void Terminate() { _listening.clear(); }

protected:
    using CombatEvent = Combat::CombatEvent<Combat::CombatEventArgs>;
    void Listen(CombatEvent& event, std::function<void(Combat::CombatState&)> handler) {
        _listening.push_back(event.Subscribe([handler = std::move(handler)](auto& args) { handler(args.Combat); }));
    }

private:
    std::vector<Subscription> _listening;
};

/// Notices whether a turn ends while it lives, alone or with its wave or the battle.
class EndTurnListener {
public:
    explicit EndTurnListener(Combat::CombatManagerBase& combatManager) {
        for (auto* event : {&combatManager.TurnCompleted, &combatManager.WaveCompleted, &combatManager.CombatCompleted,
                            &combatManager.PlayerTeamDead})
            _listening.push_back(event->Subscribe([this](auto&) { TurnEnded = true; }));
    }
    EndTurnListener(const EndTurnListener&) = delete;
    bool TurnEnded = false;

private:
    std::vector<Subscription> _listening;
};

} // namespace Korvane::Client
