#include "client/combat/hud/turn_order/TurnOrderMovementController.h"
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "tests/client/combat/classic/ClassicTest.h"

namespace Korvane::Client {

struct TurnOrderTest : ClassicTest {
    TurnOrderPresenter& TurnOrder() { return world.Find<CombatClassicScreen>()->TurnOrder(); }
    /// The asset id of the face in that slot.
    std::string FaceAt(int slot) {
        const auto icon = TurnOrder().IconAt(slot);
        for (const auto* combatant : CombatantsOnField(Battle()))
            if (const auto& id = combatant->Character->AssetId;
                icon && icon->Avatar() == GetService<CharacterAvatarIconLoader>().Load(id))
                return id;
        return "?";
    }
    std::string Faces() {
        std::string faces = FaceAt(0);
        for (int slot = 1; slot < TurnOrder().NumSlots(); ++slot) faces += " " + FaceAt(slot);
        return faces;
    }
    std::string FighterInTheRing() {
        const auto distance = [ring = Find("TurnMarker")->WorldPosition()](const Combat::CombatantState* combatant) {
            return glm::distance(ring, GetPresentation(*combatant).Transform().WorldPosition());
        };
        return std::ranges::min(CombatantsOnField(Battle()), {}, distance)->Character->AssetId;
    }
    void ExpectStripShowsTurnOrder() {
        Wait(2); // the icons move one by one, and may still be at an earlier turn
        EXPECT_EQ(FaceAt(0), FighterInTheRing());
        for (int slot = 0; slot < TurnOrder().NumSlots(); ++slot)
            EXPECT_EQ(FaceAt(slot), Battle().CurrentTurnOrder.GetCombatantByTurnOrder(slot).Character->AssetId) << slot;
    }
};

TEST_F(TurnOrderTest, FollowsDeathsAndRoomChanges) {
    BeginWith({.seed = 1});
    EnterClassic();
    WaitForChoice();
    EXPECT_EQ(Faces(), "Fenna DustBunny DustBunny Mogga Bram");
    for (int turn = 0; turn < 60 && Choose(0); ++turn) ExpectStripShowsTurnOrder();
    EXPECT_TRUE(IsWon());
}

TEST_F(TurnOrderTest, StaysRightWhenAStunnedFighterIsPassedOver) {
    BeginAgainst("cM", {"Grunda", "Ugmar", "Fenna"}); // the first two ring the bell
    int passedOver = 0;
    const auto turns = Battle().Manager->TurnStarted.Subscribe([&](auto&) { passedOver += Current().IsStunned(); });
    for (int turn = 0; turn < 40 && passedOver < 2; ++turn) {
        HealEverybody();
        Choose(0);
        ExpectStripShowsTurnOrder();
    }
    EXPECT_GE(passedOver, 2);
}

TEST_F(TurnOrderTest, StaysRightWhenAFighterDiesAtItsOwnTurnStart) {
    BeginAgainst("bc", {"Fenna", "Bram"});
    int diedAtTurnStart = 0;
    const auto turns = Battle().Manager->TurnStarted.Subscribe([&](auto&) { diedAtTurnStart += Current().IsDead(); });
    SetStat(Enemy(0), Stat::Health, 65);
    Choose(2); // Itching Powder: 40 now, 30 at the bunny's turn
    ASSERT_EQ(diedAtTurnStart, 1);
    ExpectStripShowsTurnOrder();
    Choose(1);
    ExpectStripShowsTurnOrder();
}

TEST_F(TurnOrderTest, SurvivesAMissingAvatarAndAClearDuringAnEntry) {
    using enum TurnOrderMovementCommandType;
    BeginAgainst("bb", {"Fenna"});
    auto faceless = std::make_shared<Character>(*Enemy(0).Character);
    faceless->AssetId = "Nobody";
    Enemy(1).Character = faceless;
    auto& strip = TurnOrder();
    strip.Clear();
    strip.Refresh({{Enter, &Enemy(0), 0}, {Enter, &Enemy(0), 1}});
    Wait(0.1);
    strip.Clear();
    strip.Refresh({{Enter, &Hero(0), 0},
                   {Enter, &Enemy(1), 1},
                   {Enter, &Enemy(0), 2},
                   {Enter, &Hero(0), 3},
                   {Enter, &Enemy(0), 4}});
    Wait(2);
    EXPECT_EQ(Faces(), "Fenna ? DustBunny Fenna DustBunny");
    EXPECT_TRUE(strip.IconAt(1)->Avatar());
}

TEST_F(TurnOrderTest, CommandsComeAsDeathsExitMovesAndEntries) {
    BeginAgainst("bc", {"Fenna", "Mogga", "Bram"});
    auto order = Battle().CurrentTurnOrder;
    const auto fighters = order.Combatants; // A to E
    TurnOrderMovementController controller(*Battle().Manager, 5);
    const auto turnOf = [&](char name) {
        order.CurrentCombatant = fighters[name - 'A'];
        std::string text;
        for (const auto& [type, fighter, from, to] : controller.ResolveChanges(order))
            text += fmt::format("{} {}{}{}, ", ToText(type),
                                char('A' + (std::ranges::find(fighters, fighter) - fighters.begin())), from,
                                to < 0 ? "" : ">" + std::to_string(to));
        return text;
    };
    EXPECT_EQ(turnOf('A'), "Enter A0, Enter B1, Enter C2, Enter D3, Enter E4, ");
    SetStat(*fighters[2], Stat::Health, 0);
    EXPECT_EQ(turnOf('B'), "Die C2, Exit A0, Move B1>0, Move D3>1, Move E4>2, Enter A3, Enter B4, ");
    SetStat(*fighters[2], Stat::Health, 1); // revived: those behind keep their slots
    EXPECT_EQ(turnOf('C'), "Exit B0, Enter C0, ");
    EXPECT_EQ(turnOf('D'), "Exit C0, Move D1>0, Move E2>1, Move A3>2, Move B4>3, Enter C4, ");
}

TEST_F(TurnOrderTest, DISABLED_Pictures) {
    BeginAgainst("bb", {"Bram", "Fenna", "Mogga"});
    SetStat(Enemy(1), Stat::Health, 10);
    Press(PixelOf(Enemy(1)), 0.05);
    Tap("Ability0");
    WaitUntil("the cross appears", [&] { return !TurnOrder().IconAt(2); });
    Strip("classic-death", 12, 0.15);
}

} // namespace Korvane::Client
