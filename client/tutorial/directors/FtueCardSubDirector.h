#pragma once
#include "client/combat/cards/CardSubDirector.h"
#include "client/services/tutorial/FtueRecords.h"
#include "combat_engine/hybrid/HandController.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {

/// Raises a script's card events, which the hand shows at once. From the first one on the hand takes input; the
/// tutorial decides which.
class FtueCardSubDirector : private Combat::Hybrid::CardEvents, public CardSubDirector {
public:
    FtueCardSubDirector(Combat::CombatState& combatState, CombatService& combatService,
                        const Gateway::ApiGatewayClient& apiGatewayClient);

    /// Throws an InvalidOperationException if the card's ability is unknown.
    void OnCardAdd(const FtueCard& card);
    /// Does nothing for a card that is not in the hand, such as an enemy's.
    void OnCardRemove(const FtueCardPtr& cardRemoved, Combat::Hybrid::CardLostReason reason);
    /// `cardsToRemove` are two cards of the hand, the right one first. Throws an InvalidOperationException otherwise.
    void OnCardMerge(const FtueCard& cardAdded, const std::vector<FtueCardPtr>& cardsToRemove);
    void OnUltimateChange(const Guid& combatantGuid, int newValue);

protected:
    /// A scripted battle has no turn order.
    bool IsPlayerTurn() const override;

private:
    Combat::Hybrid::Card CreateCard(const FtueCard& card) const;
    const Combat::Hybrid::Card* FindInDeck(const FtueCardPtr& card) const;

    Combat::TeamState& _heroes;
    CombatService& _combatService;
    const Gateway::ApiGatewayClient& _apiGatewayClient;
};

} // namespace Korvane::Client
