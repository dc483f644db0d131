/*
 * Plays a hybrid battle through taps and drags, choosing moves by looking ahead from the live
 * combat state. PlayBattle waits until the hand takes input, and MakeMove turns the chosen action
 * into a skipped turn, a dragged card, or taps on targets and card. To try moves out, the
 * lookahead gets fresh copies of the battle from Restart, built from the same dungeon, heroes and
 * seed. They match the battle on screen only if the seed is the one it was started with.
 */
#include "tests/campaign/BattlePlayer.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/scene/CombatSceneBase.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/dungeons/DungeonService.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"
#include "tests/client/HandPlayer.h"
#include "tests/strategy/CardPlay.h"

namespace Korvane::Client {
using Combat::CombatantState, Combat::CombatState;

// Inheriting gives access to the scene's state member. The pointer to it is formed through this
// struct but applies to any CombatSceneBase, so the scene found in the world need not be a
// StateAccess.
struct StateAccess : CombatSceneBase {
    static CombatState& Get() { return (*World::Get().Find<CombatSceneBase>().*&StateAccess::state)(); }
};

// Aims halfway between the fighter's origin and its head anchor: with those at heights 0 and 2,
// the tap goes to height 1.
static void TapFighter(App& app, const CombatantState& fighter) {
    const auto& presentation = GetPresentation(fighter);
    const vec3 chest = (presentation.Transform().WorldPosition() + presentation.GetHeadAnchor().WorldPosition()) / 2.f;
    app.TapAt(Camera::Main()->WorldToScreen(chest));
}

/// Begins the same battle again, without a screen.
static Combat::Hybrid::RunningBattle Restart(const CombatState& state, int seed) {
    const auto& gateway = GetService<Gateway::ApiGatewayClient>();
    const auto dungeonId = GetService<GlobalStateService>().CurrentDungeonIdState.TryGet();
    std::vector<std::shared_ptr<const Combatant>> heroes;
    for (const auto& hero : state.Players.Combatants) heroes.push_back(hero.Combatant);
    Combat::Hybrid::RunningBattle battle{
        gateway.Combat().CreateCombatManager(),
        gateway.CombatStateFactory().Create(GetService<DungeonService>().Get(dungeonId)->Blueprint, heroes, seed)};
    battle.manager->Initialize(battle.state);
    return battle;
}

static void MakeMove(App& app, const HandPlayer& hand, int seed) {
    auto& state = StateAccess::Get();
    // Takes a function rather than a state, so the lookahead can begin the battle anew as often as
    // it likes.
    const auto action = Combat::Hybrid::ChooseByLookahead(state, [&] { return Restart(state, seed); });
    const auto& cards = state.Players.Hand;
    // A card that isn't in the hand yields the hand's size, for example 5 with five cards, and the
    // turn is skipped just as for a locked card.
    const auto card = std::size_t(std::ranges::find(cards, action.CardId, &Combat::Hybrid::Card::Id) - cards.begin());
    if (card == cards.size() || hand.IsLocked(card)) return app.Tap("SkipButton");
    if (action.Position) return hand.DragCard(card, *action.Position);
    // Without a position, the targets are tapped first and the card last.
    for (const auto* enemy : Combat::Hybrid::GetTargetableEnemies(state))
        if (std::ranges::count(*action.SelectedCombatantIds, enemy->Combatant->Id)) TapFighter(app, *enemy);
    hand.TapCard(card);
}

bool PlayBattle(const Navigator& navigator, const std::atomic<int>& seed) {
    const HandPlayer hand{navigator.app};
    for (int moves = 0;; ++moves) {
        // The battle can also end without another move, so either condition ends the wait.
        navigator.Await("the hand takes input", [] { return HandPlayer::CanAct() || HandPlayer::IsOver(); }, 120);
        if (HandPlayer::IsOver()) break;
        // Moves 0 to 499 are played; a battle that still asks for one more is taken to be stuck.
        if (moves == 500) throw std::runtime_error("The battle does not end.");
        if (moves == 0) {
            navigator.Await("the controls are free", [] { return App::Topmost() == UiId::CombatHybrid; });
            // Taps at most twice and stops once the 4X mark is there, so a battle already at that
            // speed is left alone.
            for (int taps = 0; taps < 2 && !navigator.Find("Speed/4X"); ++taps) navigator.Tap("Speed");
        }
        MakeMove(navigator.app, hand, seed);
    }
    // Has to be read before Continue leaves the screen that tells the result.
    const bool isWon = App::IsOpen(UiId::VictoryScreen);
    navigator.app.Wait(2.6);
    navigator.Tap("Continue");
    return isWon;
}

} // namespace Korvane::Client
