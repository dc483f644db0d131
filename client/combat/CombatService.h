#pragma once
#include "client/services/roster/CharacterModel.h"
#include "combat_engine/hybrid/Card.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

/// The battle state that the UI displays. The UI only observes it; the battle writes it through the `CombatService`.
struct CombatModel {
    bool CanPlayCard = false; // true while the battle waits for input
    bool IsAllEnemiesDefeated = false;
    std::vector<Combat::Hybrid::Card> Deck; // the player's hand
    ObservableValue<CombatantType> CurrentCombatantType;
    ObservableValue<int> MaxMoves; // of the player's turn
    CharacterModels CurrentCombatants;
    ObservableValue<std::shared_ptr<const Dungeon>> DungeonBlueprint;

    Event<const Combat::Hybrid::CardEventArgs&> OnCardAdd;
    Event<const Combat::Hybrid::CardLostEventArgs&> OnCardRemove;
    Event<const Combat::Hybrid::CardMergeEventArgs&> OnCardMerge;
    Event<const Combat::Hybrid::UltimateMeterEventArgs&> OnUltimateMeterChanged;
    Event<const Guid&> OnAbilityEnabled, OnAbilityDisabled; // the id of the definition
    Event<bool, bool> AllEnemiesDefeated;                   // previous, current; fired even if equal
    Event<int> WaveChanged;                                 // its index

    int NumRooms() const;
};

/// Publishes battle events to the UI. All battles share one instance.
class CombatService {
public:
    Client::CombatModel CombatModel;

    /// Clears the previous battle's state. Call it before anything subscribes to the new battle.
    void Reset();
    void SetCurrentCombatants(CharacterModels combatants) { CombatModel.CurrentCombatants = std::move(combatants); }
    const CharacterModels& GetCurrentCombatants() const { return CombatModel.CurrentCombatants; }
    void SetDungeonBlueprint(std::shared_ptr<const Dungeon> dungeon) {
        CombatModel.DungeonBlueprint.Set(std::move(dungeon));
    }
    void StartTurn(CombatantType combatantType) { CombatModel.CurrentCombatantType.Set(combatantType); }
    void SetMovesCounter(int maxMoves) { CombatModel.MaxMoves.Set(maxMoves); }
    void SetCurrentWave(int currentWaveIndex) { CombatModel.WaveChanged(currentWaveIndex); }
    void SetWhenCardsCanBePlayed(bool canPlay) { CombatModel.CanPlayCard = canPlay; }
    void SetWhenAllEnemiesAreDefeated(bool isDefeated);
    bool CanHaveUserInteraction() const { return CombatModel.CanPlayCard; }
    bool AreEnemiesDefeated() const { return CombatModel.IsAllEnemiesDefeated; }

    void AddCard(const Combat::Hybrid::CardEventArgs& args);
    void RemoveCard(const Combat::Hybrid::CardLostEventArgs& args);
    /// Removes the merged cards and appends the new one.
    void MergeCard(const Combat::Hybrid::CardMergeEventArgs& args);
    void UltimateMeterChanged(const Combat::Hybrid::UltimateMeterEventArgs& args) {
        CombatModel.OnUltimateMeterChanged(args);
    }
    void Terminate() { CombatModel.Deck.clear(); }

private:
    void RemoveFromDeck(const Combat::Hybrid::Card& card);
};

} // namespace Korvane::Client
