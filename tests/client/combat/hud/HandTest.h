#pragma once
#include "client/combat/hud/moves/MoveCounterView.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/combat/BattlefieldTest.h"

namespace Korvane::Client {

/// A real battle whose hand a test can lay out.
struct HandTest : BattlefieldTest {
    struct Dealt {
        std::size_t hero;
        std::string ability;
        int level = 1;
    };
    static constexpr std::size_t Bram = 0, Fenna = 1, Mogga = 2;

    HandPlayer hand{*this};

    /// Runs until the first move can be made. Everybody hits so softly that the battle lasts.
    void BeginBattle(const std::string& waves = "bb",
                     const std::vector<std::string>& team = {"Bram", "Fenna", "Mogga"}) {
        BeginIn({{waves}});
        Enter("arena0", team);
        hand.WaitForMove();
        for (auto* fighter : CombatantsOnField(State())) SetStat(*fighter, Stat::Attack, 2);
    }

    /// Replaces the hand, in the engine and on the screen.
    void Deal(const std::vector<Dealt>& cards) {
        auto& service = GetService<CombatService>();
        auto& engineHand = State().Players.Hand;
        for (const auto& card : std::exchange(engineHand, {}))
            service.RemoveCard({card, Combat::Hybrid::CardLostReason::Reshuffle});
        for (const auto& [hero, name, level] : cards) {
            const auto& abilities = Hero(hero).ActiveAbilities;
            const auto ability = std::ranges::find(abilities, name, [](auto& each) { return each.Ability->Name; });
            ASSERT_NE(ability, abilities.end()) << name;
            service.AddCard(
                {engineHand.emplace_back(AsGuid(++_cardsDealt), &Hero(hero), ability->Ability.get(), level)});
        }
        hand.WaitForMove();
    }

    /// Runs until the player's next turn.
    void SkipTurn() {
        Tap("SkipButton");
        WaitFor("EnemyTurn");
        hand.WaitForMove();
    }

    /// The frames of the shown cards, from the right: a level, or U for an ultimate.
    std::string Frames() const {
        std::string frames;
        for (const auto& card : hand.Cards())
            for (const std::string frame : {"Level1", "Level2", "Level3", "Ultimate"})
                if (card->object().Find(frame)->active()) frames += frame == "Ultimate" ? 'U' : frame.back();
        return frames;
    }

    /// From the left: x fallen, p played, s switched, * current, . free.
    std::string Pips() {
        std::string pips;
        for (const auto& pip : world.FindAll<MoveCounterView>()) {
            const auto shows = [&](const char* part) { return pip->object().Find(part)->active(); };
            pips += shows("Fallen")     ? 'x'
                    : shows("Used")     ? 'p'
                    : shows("Switched") ? 's'
                    : shows("Current")  ? '*'
                                        : '.';
        }
        return pips;
    }

    /// The engine's cards, and no others, lie tagged and at rest in their slots.
    void ExpectHandOfTheEngine() {
        const auto cards = hand.Cards();
        const auto& engineHand = State().Players.Hand;
        ASSERT_EQ(cards.size(), engineHand.size());
        EXPECT_EQ(world.FindAll<CardView>(false).size(), cards.size());
        for (std::size_t i = 0; i < cards.size(); ++i) {
            EXPECT_EQ(cards[i]->CardId, engineHand[i].Id) << i;
            EXPECT_EQ(cards[i]->object().tag, "Card" + std::to_string(i));
            EXPECT_EQ(cards[i]->object().position, GridLayout(160, 20).GetSlotPosition(i, cards.size())) << i;
        }
    }

private:
    std::int64_t _cardsDealt = 1000;
};

} // namespace Korvane::Client
