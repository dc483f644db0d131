#pragma once
#include "combat_engine/hybrid/Card.h"
#include "combat_engine/hybrid/CombatAction.h"
#include "engine/scene/Ref.h"

/// The player's decisions in a Hybrid battle, fired by its screen. The battle may refuse them.
namespace Korvane::Client {
using Common::Guid;
class CardView;
class CombatTargets;

struct AbilityCardMessage {
    Guid CardId;

    virtual ~AbilityCardMessage() = default;
    virtual Combat::Hybrid::CombatAction GetCombatAction() const = 0;

protected:
    explicit AbilityCardMessage(const Guid& cardId) : CardId(cardId) {}
};

/// Plays a card. With an empty id it ends the turn.
struct AbilityCardUseMessage : AbilityCardMessage {
    std::optional<Combat::Hybrid::Card> Card;
    Engine::Ref<Client::CardView> CardView; // may be absent

    explicit AbilityCardUseMessage(const Guid& cardId = {}) : AbilityCardMessage(cardId) {}
    explicit AbilityCardUseMessage(const Combat::Hybrid::Card& card) : AbilityCardMessage(card.Id), Card(card) {}

    /// The selection is read when the action is built.
    void SetTargets(const CombatTargets& combatTargets) { _combatTargets = &combatTargets; }
    /// Its targets are the selected ally and the selected enemy; an empty id where there is none.
    Combat::Hybrid::CombatAction GetCombatAction() const override;

private:
    const CombatTargets* _combatTargets = nullptr;
};

/// Moves a card to another position in the hand.
struct AbilityCardMoveMessage : AbilityCardMessage {
    int CardPosition;

    AbilityCardMoveMessage(const Guid& cardId, int cardPosition)
        : AbilityCardMessage(cardId), CardPosition(cardPosition) {}

    Combat::Hybrid::CombatAction GetCombatAction() const override;
};

} // namespace Korvane::Client
