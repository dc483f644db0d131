#include "client/combat/classic/CombatClassicScene.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat_hud/classic/AbilityButton.h"
#include "client/combat_hud/turn_order/TurnOrderPresenter.h"
#include "client/heroes/assets/IconLoaders.h"
#include "client/foundation/scenes/DebugSceneContextProviderBase.h"
#include "combat_engine/classic/CombatManager.h"
#include "engine/assets/Content.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/combat/BattlefieldTest.h"

namespace Korvane::Client {

struct ClassicBattleTest : BattlefieldTest {
    /// Enters the first dungeon through the scene's debug context provider.
    void EnterClassic(const std::vector<std::string>& team = {"Bram", "Fenna", "Mogga"}) {
        auto& teams = GetService<TeamService>();
        CharacterModels heroes;
        for (const auto& name : team) heroes.push_back(GetService<ICharacterService>().GetByCharacterId(AsGuid(name)));
        Await(teams.SetCharactersInTeam(teams.GetPlayerTeam(), heroes));
        const auto provider = Content::Get().Template("scenes/CombatClassic").Get<DebugSceneContextProviderBase>();
        GetService<IUiService>().CreateAndShow(UiId::LoadingOverlay);
        GetService<ISceneService>().LoadScene(SceneNames::CombatClassic, provider->CreateContext());
        GetService<IUiService>().CloseAllExceptCurrent();
        WaitUntil("the enemies stand", [&] { return world.Find<CombatClassicScene>() && world.Find<CharacterBar>(); });
    }
    Combat::CombatState& Battle() {
        struct Scene : CombatClassicScene {
            using CombatClassicScene::state;
        };
        return (*world.Find<CombatClassicScene>().*&Scene::state)();
    }
    std::size_t CountActions() { return Combat::Classic::GetCombatActions(Battle()).size(); }
    static bool IsWon() { return bool(GetService<IUiService>().GetById(UiId::VictoryScreen)); }
    /// False once the battle is won. Waits for the strip to come to rest.
    bool WaitForChoice() {
        WaitUntil("a hero may act", [&] { return IsWon() || Sees("Ability0"); });
        if (IsWon()) return false;
        Wait(3);
        return true;
    }
    void ExpectStripShowsTurnOrder() {
        const auto& strip = world.Find<CombatClassicScreen>()->TurnOrder();
        for (int slot = 0; slot < strip.NumSlots(); ++slot) {
            const auto& character = *Battle().CurrentTurnOrder.GetCombatantByTurnOrder(slot).Character;
            EXPECT_EQ(strip.IconAt(slot)->Avatar(), GetService<CharacterAvatarIconLoader>().Load(character.AssetId))
                << character.Name << " in slot " << slot;
        }
    }
    /// Taps the last button that is on.
    void PlayLastAbility() {
        for (const auto* name : {"Ability3", "Ability2", "Ability1", "Ability0"})
            if (Sees(name) && Find(name)->Get<Button>()->interactable) return Tap(name), Wait(0.1);
        FAIL() << "No ability is offered.";
    }
};

TEST_F(ClassicBattleTest, IsWonByButtonsAndAcceptedByTheGateway) {
    Begin();
    EnterClassic();
    WaitForChoice();
    EXPECT_EQ(Battle().CurrentTurnOrder.CurrentCombatant->Character->Name, "Fenna Threadwell");
    for (int turn = 0; turn < 60 && WaitForChoice(); ++turn) {
        ExpectStripShowsTurnOrder();
        Tap("Ability0");
        Wait(0.1);
    }
    ASSERT_TRUE(IsWon());
    EXPECT_EQ(CountRequests("POST combat/classic/resolve"), 1);
    HandPlayer{*this}.LeaveEndScreens();
    WaitFor("MainScreen");
}

TEST_F(ClassicBattleTest, HeldButtonExplainsAndDoubleTapActsOnce) {
    Begin();
    EnterClassic();
    WaitForChoice();
    const auto point = TapPoint("Ability3");
    const auto name = Battle().CurrentTurnOrder.CurrentCombatant->ActiveAbilities.at(3).Ability->Name;
    Touch(Touch::Phase::Began, point);
    Wait(0.5);
    See(name);
    Picture("classic-tooltip");
    Touch(Touch::Phase::Ended, point);
    Wait(0.2);
    EXPECT_FALSE(Sees(name));
    EXPECT_EQ(CountActions(), 0);

    const auto first = TapPoint("Ability0");
    for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended, Touch::Phase::Began, Touch::Phase::Ended})
        Touch(phase, first);
    Wait(0.3);
    EXPECT_EQ(CountActions(), 1);
    Leave(); // during the blow
}

TEST_F(ClassicBattleTest, AutoTakesOverTheTurnAndItsStyleIsKept) {
    Begin();
    EnterClassic();
    WaitForChoice();
    Tap("AutoToggle");
    Wait(0.2);
    EXPECT_EQ(CountActions(), 1);
    Tap("AggressiveStyle");
    Wait(1.5);
    Picture("classic-auto");
    Tap("AutoToggle");
    ASSERT_TRUE(WaitForChoice());
    EXPECT_FALSE(Sees("AggressiveStyle"));
    Leave(); // during a choice

    EnterClassic();
    WaitForChoice();
    Tap("AutoToggle");
    Wait(0.1);
    const auto chosen = Find("Chosen");
    ASSERT_TRUE(chosen);
    EXPECT_EQ(chosen->parent()->name, "AggressiveStyle");
}

TEST_F(ClassicBattleTest, HeldFighterShowsItsDetails) {
    Begin();
    EnterClassic();
    WaitForChoice();
    const auto hold = [&](const Combat::CombatantState& combatant) {
        const auto point = ScreenCenter(*ViewOf(combatant).Locators().HeadAnchor);
        Touch(Touch::Phase::Began, point);
        Wait(2.2);
        Touch(Touch::Phase::Ended, point);
        Wait(0.5);
    };
    hold(Battle().Dungeon.CurrentWave()->Npcs.Combatants.at(0));
    See("140 / 140");
    See("Nothing ails them. Nothing helps, either.");
    Tap("AbilitiesTab");
    Wait(0.3);
    See("Nibble");
    Picture("classic-details-enemy");
    Tap("Exit");
    Wait(0.6);

    auto& hero = Battle().Players.Combatants.at(0);
    auto& effect = *hero.StatusEffects.emplace_back(std::make_unique<Combat::StatusEffectState>());
    effect.Initialize("", &hero, &hero, 2, Model::AbilityBehaviour::Debuff);
    effect.AssetsId = "Silence";
    hold(hero);
    See("Silenced");
    EXPECT_FALSE(Sees("Nothing ails them. Nothing helps, either."));
    Picture("classic-details-hero");
    Leave();
}

TEST_F(ClassicBattleTest, StripKeepsTheTurnOrderWhileStatusEffectsArePlayed) {
    BeginIn({});
    EnterClassic({"Fenna", "Tilly", "Orlo", "Jory"});
    for (int turn = 0; turn < 100 && WaitForChoice(); ++turn) {
        ExpectStripShowsTurnOrder();
        const auto* name = turn < 20 ? (turn % 2 ? "Ability1" : "Ability2") : "Ability0";
        Tap(Find(name)->Get<Button>()->interactable ? name : "Ability0");
        Wait(0.1);
    }
    EXPECT_TRUE(IsWon());
}

TEST_F(ClassicBattleTest, AbilitiesThatNeedCardsAreNeverPlayed) {
    Begin(Sandbox::NewPlayer().Owns("Liss").Owns("Ugmar"));
    EnterClassic({"Bram", "Fenna", "Liss", "Ugmar"});
    for (int turn = 0; turn < 4 && WaitForChoice(); ++turn) PlayLastAbility();
    Leave();

    EnterClassic({"Bram", "Fenna", "Liss", "Ugmar"});
    WaitForChoice();
    Tap("AutoToggle");
    WaitUntil("the battle is won", IsWon, 400);
}

} // namespace Korvane::Client
