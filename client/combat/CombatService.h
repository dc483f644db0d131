#pragma once
#include "client/heroes/roster/CharacterModel.h"
#include "combat_engine/hybrid/Card.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

/// What the screens of a battle show. They listen; only the battle writes, through the `CombatService`.
struct CombatModel {
    bool CanPlayCard = false; // as long as the battle waits for somebody's move
    bool IsAllEnemiesDefeated = false;
    std::vector<Combat::Hybrid::Card> Deck; // the player's hand
    AnnouncedValue<CombatantType> CurrentCombatantType;
    AnnouncedValue<int> MaxMoves; // of the player's turn
    CharacterModels CurrentCombatants;
    AnnouncedValue<std::shared_ptr<const Dungeon>> DungeonBlueprint;

    Event<const Combat::Hybrid::CardEventArgs&> OnCardAdd;
    Event<const Combat::Hybrid::CardLostEventArgs&> OnCardRemove;
    Event<const Combat::Hybrid::CardMergeEventArgs&> OnCardMerge;
    Event<const Combat::Hybrid::UltimateMeterEventArgs&> OnUltimateMeterChanged;
    Event<const Guid&> OnAbilityEnabled, OnAbilityDisabled; // the id of the definition
    Event<bool, bool> AllEnemiesDefeated;                   // before and after; also when both are the same
    Event<int> WaveChanged;                                 // its index

    int NumRooms() const;
};

/// Tells the screens of a battle what happens. There is one for all battles.
class CombatService {
public:
    Client::CombatModel CombatModel;

    /// Nothing of the last battle is left. Before anybody listens to the new one.
    void Reset();
    void SetCurrentCombatants(CharacterModels combatants) { CombatModel.CurrentCombatants = std::move(combatants); }
    void SetDungeonBlueprint(std::shared_ptr<const Dungeon> dungeon) {
        CombatModel.DungeonBlueprint.Set(std::move(dungeon));
    }
    void StartTurn(CombatantType combatantType) { CombatModel.CurrentCombatantType.Set(combatantType); }
    void SetMovesCounter(int maxMoves) { CombatModel.MaxMoves.Set(maxMoves); }
    void SetCurrentWave(int currentWaveIndex) { CombatModel.WaveChanged(currentWaveIndex); }
    void SetWhenCardsCanBePlayed(bool canPlay) { CombatModel.CanPlayCard = canPlay; }
    void SetWhenAllEnemiesAreDefeated(bool isDefeated);

    void AddCard(const Combat::Hybrid::CardEventArgs& args);
    void RemoveCard(const Combat::Hybrid::CardLostEventArgs& args);
    /// The new card becomes the last one.
    void MergeCard(const Combat::Hybrid::CardMergeEventArgs& args);
    void UltimateMeterChanged(const Combat::Hybrid::UltimateMeterEventArgs& args) {
        CombatModel.OnUltimateMeterChanged(args);
    }
    void Terminate() { CombatModel.Deck.clear(); }

private:
    void Take(const Combat::Hybrid::Card& card);
};

} // namespace Korvane::Client
