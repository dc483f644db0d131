#pragma once
#include "client/combat/CombatService.h"
#include "client/combat/hud/hand/DeckView.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// Plays a Hybrid battle on the real screen. Cards count from the right, as in the engine's hand.
///
///     HandPlayer hand{*this};
///     hand.PlayToTheEnd();
///     hand.LeaveEndScreens();
struct HandPlayer {
    Engine::Player& player;

    static bool IsOver() { return App::IsOpen(UiId::VictoryScreen) || App::IsOpen(UiId::DefeatScreen); }
    static bool CanAct() {
        return GetService<CombatService>().CanHaveUserInteraction() && GetService<TapHandler>().IsInputEnabled();
    }
    std::vector<Ref<CardView>> Cards() const {
        const auto decks = player.world.FindAll<DeckView>();
        return decks.empty() ? std::vector<Ref<CardView>>() : decks.front()->GetCardViews();
    }
    vec2 PixelOf(std::size_t card) const { return Player::ScreenCenter(Cards().at(card)->object()); }
    bool IsLocked(std::size_t card) const { return !Cards().at(card)->object().Get<Image>()->receivesPointer; }

    /// Waits until the hand takes input (true) or the battle is over (false).
    bool WaitForMove() const {
        player.WaitUntil("the hand takes input", [] { return CanAct() || IsOver(); });
        return CanAct() && !IsOver();
    }
    void TapCard(std::size_t card, double seconds = 0.05) const { player.TapAt(PixelOf(card), seconds); }
    void DragCard(std::size_t from, std::size_t to) const {
        player.DragFrom(PixelOf(from), PixelOf(to) - PixelOf(from));
    }
    /// Taps the first card that the battle accepts, or else skips the turn.
    void PlayAnyCard() const {
        for (std::size_t card = 0; card < Cards().size() && CanAct(); ++card)
            if (!IsLocked(card)) TapCard(card);
        if (CanAct()) player.Tap("SkipButton");
    }
    void PlayToTheEnd() const {
        for (int move = 0; move < 500 && WaitForMove(); ++move) PlayAnyCard();
    }
    /// Taps through the victory and its rewards, or through the defeat.
    void LeaveEndScreens() const {
        const bool isWon = App::IsOpen(UiId::VictoryScreen);
        player.Wait(2.6);
        player.Tap("Continue");
        if (!isWon) return;
        player.WaitUntil("the rewards are shown", [] { return App::IsOpen(UiId::RewardsScreen); });
        player.Wait(0.5);
        if (player.Sees("SkipRewards")) player.Tap("SkipRewards");
        player.Wait(0.5);
        player.Tap("Continue");
    }
};

} // namespace Korvane::Client
