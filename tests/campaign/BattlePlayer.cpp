#include "tests/campaign/BattlePlayer.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/scene/CombatSceneBase.h"
#include "client/combat/targets/CombatTargets.h"
#include "combat_engine/hybrid/HandController.h"
#include "model/heroes/ElementalAffinities.h"
#include "tests/client/HandPlayer.h"

namespace Korvane::Client {
using Combat::CombatantState, Combat::CombatState, Combat::Hybrid::Card;

double GetColorFactor(CharacterColor attacker, CharacterColor target) {
    const auto affinity = ElementalAffinities::Get(attacker);
    return affinity.StrongTo == target ? 2 : affinity.WeakTo == target ? 0.5 : 1;
}

namespace {

struct StateAccess : CombatSceneBase {
    static CombatState& Get() { return (*World::Get().Find<CombatSceneBase>().*&StateAccess::state)(); }
};

/// A card to play, or to drag to another place. Its worth is counted in plain attacks.
struct Move {
    double worth = 0;
    std::size_t card = 0;
    std::optional<std::size_t> place;
    const CombatantState* target = nullptr;
};

constexpr double MergeWorth = 1.1, UltimateWorth = 10;

bool CanMerge(const Card& a, const Card& b) {
    return a.Ability == b.Ability && a.Level == b.Level && a.Level < 3 && a.Ability->Type != AbilityType::Special;
}

/// The enemy that the hero's colour hurts most, and of those the one with the least health.
const CombatantState& ChooseTarget(CombatState& state, const CombatantState& hero) {
    return *std::ranges::min(GetTargetableEnemies(state), {}, [&](const CombatantState* enemy) {
        return std::pair(-GetColorFactor(hero.Combatant->Color, enemy->Combatant->Color), enemy->Health());
    });
}

Move RateCard(CombatState& state, std::size_t index) {
    const auto& cards = state.Players.Hand;
    const auto& card = cards[index];
    const auto& hero = *card.Owner;
    const bool isAnyoneHurt = std::ranges::any_of(state.Players.Combatants, [](const CombatantState& each) {
        return each.IsAlive() && each.HealthAsPercentage() < FixedPoint(3) / 5;
    });

    Move move{.card = index};
    if (card.Ability->SubType == AbilitySubType::Heal)
        move.worth = isAnyoneHurt ? 1.5 : 0.1;
    else if (card.Ability->SubType == AbilitySubType::Defensive)
        move.worth = 0.4;
    else {
        move.target = &ChooseTarget(state, hero);
        move.worth = GetColorFactor(hero.Combatant->Color, move.target->Combatant->Color);
    }
    move.worth *= card.Ability->Type == AbilityType::Special ? UltimateWorth : card.Level;
    if (index > 0 && index + 1 < cards.size() && CanMerge(cards[index - 1], cards[index + 1])) move.worth += MergeWorth;
    return move;
}

/// Worth nothing if the hand allows no move.
Move ChooseMove(CombatState& state, const HandPlayer& hand) {
    const auto& cards = state.Players.Hand;
    Move best;
    const auto consider = [&](const Move& move) { best = move.worth > best.worth ? move : best; };
    for (std::size_t card = 0; card < cards.size(); ++card) {
        if (hand.IsLocked(card) || !CanPlay(cards[card])) continue;
        consider(RateCard(state, card));
        for (std::size_t twin = card + 2; twin < cards.size(); ++twin)
            if (CanMerge(cards[card], cards[twin])) consider({.worth = MergeWorth, .card = card, .place = twin - 1});
    }
    return best;
}

void TapFighter(App& app, const CombatantState& fighter) {
    const auto& presentation = GetPresentation(fighter);
    const vec3 chest = (presentation.Transform().WorldPosition() + presentation.GetHeadAnchor().WorldPosition()) / 2.f;
    const vec2 pixel = Camera::Main()->WorldToScreen(chest);
    app.Touch(Touch::Phase::Began, pixel);
    app.Touch(Touch::Phase::Ended, pixel);
}

void MakeMove(App& app, const HandPlayer& hand) {
    const auto move = ChooseMove(StateAccess::Get(), hand);
    if (move.worth == 0) return app.Tap("SkipButton");
    if (move.place) return hand.DragCard(move.card, *move.place);
    if (move.target) TapFighter(app, *move.target);
    hand.TapCard(move.card);
}

} // namespace

bool PlayBattle(const Navigator& navigator) {
    const HandPlayer hand{navigator.app};
    for (int moves = 0;; ++moves) {
        navigator.Await("the hand takes input", [] { return HandPlayer::CanAct() || HandPlayer::IsOver(); }, 120);
        if (HandPlayer::IsOver()) break;
        if (moves == 500) throw std::runtime_error("The battle does not end.");
        if (moves == 0) {
            navigator.Await("the controls are free", [] { return Navigator::Topmost() == UiId::CombatHybrid; });
            for (int taps = 0; taps < 2 && !navigator.Find("Speed/4X"); ++taps) navigator.Tap("Speed");
        }
        MakeMove(navigator.app, hand);
    }
    const bool isWon = HandPlayer::IsOpen(UiId::VictoryScreen);
    navigator.app.Wait(2.6);
    navigator.Tap("Continue");
    return isWon;
}

} // namespace Korvane::Client
