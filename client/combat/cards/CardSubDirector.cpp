#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "combat_engine/hybrid/HandController.h"

namespace Korvane::Client {

/// Events of the enemies' cards are ignored.
template <class Event, class Args> void CardSubDirector::Queue(Event& event, void (CombatService::*show)(const Args&)) {
    _subscriptions.push_back(event.Subscribe([this, show](const Args& args) {
        if (IsPlayerTurn()) _eventQueue.push_back([this, show, args] { (_combatService.*show)(args); });
    }));
}

CardSubDirector::CardSubDirector(Combat::Hybrid::CardEvents& battle, const Combat::CombatState& combatState,
                                 CombatService& combatService)
    : _combatState(combatState), _combatService(combatService) {
    Queue(battle.CardGained, &CombatService::AddCard);
    Queue(battle.CardLost, &CombatService::RemoveCard);
    Queue(battle.CardMerged, &CombatService::MergeCard);
    Queue(battle.UltimateMeterChanged, &CombatService::UltimateMeterChanged);
}

bool CardSubDirector::IsPlayerTurn() const { return Client::IsPlayerTurn(_combatState); }

void CardSubDirector::ResolveCardEvents() {
    while (!_eventQueue.empty()) {
        const auto show = std::move(_eventQueue.front());
        _eventQueue.pop_front();
        show();
    }
}

void CardSubDirector::Terminate() {
    _subscriptions.clear();
    _eventQueue.clear();
}

void CardSubDirector::AbilityEnabled(const Guid& abilityId) const {
    _combatService.CombatModel.OnAbilityEnabled(abilityId);
}
void CardSubDirector::AbilityDisabled(const Guid& abilityId) const {
    _combatService.CombatModel.OnAbilityDisabled(abilityId);
}

void CardSubDirector::SetLocked(const Combat::CombatantState& hero, bool isLocked) {
    const bool changes = isLocked ? _lockedHeroes.insert(&hero).second : _lockedHeroes.erase(&hero) > 0;
    if (!changes) return;
    for (const auto& ability : hero.ActiveAbilities)
        isLocked ? AbilityDisabled(ability.Ability->Id) : AbilityEnabled(ability.Ability->Id);
}

} // namespace Korvane::Client
