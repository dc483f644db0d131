#pragma once
#include "client/combat/directors/ICombatDirector.h"
#include "combat_engine/manager/CombatManagerBase.h"

namespace Korvane::Client {

/// Creates directors from battle events, on the thread that raises them. Subclasses subscribe in their constructor:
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
    /// Stops creating directors.
    virtual void Terminate() { _subscriptions.clear(); }

protected:
    using CombatEvent = Combat::CombatEvent<Combat::CombatEventArgs>;
    void Listen(CombatEvent& event, std::function<void(Combat::CombatState&)> handler) {
        _subscriptions.push_back(event.Subscribe([handler = std::move(handler)](auto& args) { handler(args.Combat); }));
    }

private:
    std::vector<Subscription> _subscriptions;
};

} // namespace Korvane::Client
