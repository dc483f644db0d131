#include "client/combat/CombatService.h"
#include "common/checks/Checks.h"
#include "model/map/Dungeon.h"

namespace Korvane::Client {
using namespace Combat::Hybrid;

int CombatModel::NumRooms() const {
    const auto& waves = VerifyNotNull(DungeonBlueprint.Value(), "DungeonBlueprint")->Waves;
    return waves ? int(waves->size()) : 0;
}

void CombatService::Reset() {
    CombatModel.CanPlayCard = CombatModel.IsAllEnemiesDefeated = false;
    CombatModel.Deck.clear();
    CombatModel.CurrentCombatants.clear();
    CombatModel.CurrentCombatantType.Set(CombatantType::Player);
    CombatModel.MaxMoves.Set(0);
    CombatModel.DungeonBlueprint.Set(nullptr);
}

void CombatService::SetWhenAllEnemiesAreDefeated(bool isDefeated) {
    CombatModel.AllEnemiesDefeated(CombatModel.IsAllEnemiesDefeated, isDefeated);
    CombatModel.IsAllEnemiesDefeated = isDefeated;
}

void CombatService::RemoveFromDeck(const Card& card) {
    const auto found = std::ranges::find(CombatModel.Deck, card.Id, &Card::Id);
    if (found != CombatModel.Deck.end()) CombatModel.Deck.erase(found);
}

void CombatService::AddCard(const CardEventArgs& args) {
    CombatModel.Deck.push_back(args.Card);
    CombatModel.OnCardAdd(args);
}

void CombatService::RemoveCard(const CardLostEventArgs& args) {
    RemoveFromDeck(args.Card);
    CombatModel.OnCardRemove(args);
}

void CombatService::MergeCard(const CardMergeEventArgs& args) {
    for (const auto& card : args.LostCards) RemoveFromDeck(card);
    CombatModel.Deck.push_back(args.NewCard);
    CombatModel.OnCardMerge(args);
}

} // namespace Korvane::Client
