#include "client/combat/characters/CharacterEffectsHandler.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "combat_engine/state/CombatState.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {
using Combat::CombatantState;

CharacterEffectsHandler::CharacterEffectsHandler(ISignalBusAdapter& signalBus) : _signalBus(signalBus) {
    _signalBus.Subscribe<AbilityCardUseMessage>({*this, &CharacterEffectsHandler::OnAbilityCardUseMessage});
}

CharacterEffectsHandler::~CharacterEffectsHandler() {
    _signalBus.Unsubscribe<AbilityCardUseMessage>({*this, &CharacterEffectsHandler::OnAbilityCardUseMessage});
}

void CharacterEffectsHandler::AddCombatant(const CombatantState& combatant, CharacterPresentation& presentation) {
    if (std::ranges::count(_combatants, &combatant, &Entry::combatant))
        throw ArgumentException("The combatant has been added already.", "combatant");
    _combatants.push_back({&combatant, &presentation});
}

void CharacterEffectsHandler::RemoveCombatant(const CombatantState& combatant) {
    std::erase_if(_combatants, [&](const Entry& entry) { return entry.combatant == &combatant; });
}

void CharacterEffectsHandler::OnAbilityCardUseMessage(const AbilityCardUseMessage& message) {
    if (!message.Card) return;
    const auto owner = std::ranges::find(_combatants, message.Card->Owner, &Entry::combatant);
    if (owner == _combatants.end()) return;
    if (message.Card->Ability->Type == Model::AbilityType::Special)
        owner->presentation->ShowUltimateFlashEffect();
    else
        owner->presentation->ShowFlashEffect();
}

} // namespace Korvane::Client
