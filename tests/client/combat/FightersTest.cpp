#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/hud/details/StatusEffectDetail.h"
#include "client/combat/hud/overlays/LandingAbilityOverlay.h"
#include "client/combat/hud/overlays/RoomIndicatorView.h"
#include "client/combat/screen/TurnBanner.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/presentation/cards/CardEffectFactory.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "combat_engine/hybrid/HandController.h"
#include "common/errors/Finally.h"
#include "engine/audio/SoundEngine.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/render/renderers/RenderGroup.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/TempContent.h"
#include "tests/client/combat/BattlefieldTest.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {
using Combat::CombatantState;
using testing::Contains, testing::ElementsAre, testing::IsEmpty;

struct FightersTest : BattlefieldTest {
    static std::vector<std::string> TextsOnScreen() {
        std::vector<std::string> texts;
        for (const auto& text : World::Get().FindAll<CombatText>(false))
            if (const auto label = text->object().GetInChildren<Label>()) texts.push_back(label->text);
        return texts;
    }
    static bool ShowsFooter(const CombatantState& combatant) {
        return BarOf(combatant).object().Find("Footer")->active();
    }
    static std::shared_ptr<const Sprite> SignOn(const CombatantState& combatant) {
        return BarOf(combatant).object().Find("Color")->Get<Image>()->sprite;
    }
    static bool IsCovered() {
        return IsOpen(UiId::LoadingOverlay) || IsOpen(UiId::WaveTransitionOverlay) || IsOpen(UiId::VictoryScreen);
    }

    /// What must hold in every frame that the player sees.
    void ExpectSoundField() {
        if (!world.Find<CombatHybridScene>() || IsCovered()) return;
        EXPECT_THAT(world.FindAll<CharacterView>(false), testing::Not(IsEmpty()));
        std::vector<Rect> bars;
        for (const auto* combatant : CombatantsOnField(State())) {
            const auto* presentation = FindPresentation(*combatant);
            if (!presentation) continue;
            EXPECT_TRUE(presentation->Transform().GetInParents<TeamSpawnPoint>());
            if (!presentation->HealthBar->object().active()) continue;
            EXPECT_TRUE(presentation->IsVisible()) << combatant->Character->Name << " has only a bar";
            const Rect own = presentation->HealthBar->Bounds();
            for (const auto& other : bars) {
                const vec2 overlap = glm::min(own.max(), other.max()) - glm::max(own.min, other.min);
                EXPECT_LT(std::min(overlap.x, overlap.y), 0.01f) << "the bar of " << combatant->Character->Name;
            }
            bars.push_back(own);
        }
    }
    void ExpectBarsMatchTheEngine() {
        for (const auto* combatant : CombatantsOnField(State())) {
            SCOPED_TRACE(combatant->Character->Name);
            EXPECT_NEAR(BarOf(*combatant).CurrentHealth(), double(combatant->Health()), 0.01);
            EXPECT_EQ(SignOn(*combatant), GetColorSign(combatant->Combatant->Color));
            if (combatant->IsDead()) continue;
            EXPECT_NEAR(BarOf(*combatant).Shield(), double(combatant->CurrentStats.Get(Stat::Shield)), 0.01);
            EXPECT_TRUE(BarOf(*combatant).object().ActiveInScene());
        }
    }
    /// Enters a battle and waits for a turn that lasts until `EndTurn`, without critical hits.
    void EnterAndWait(const std::vector<std::string>& team = {"Bram", "Fenna", "Mogga"}) {
        Enter("arena0", team);
        WaitForLongTurn();
        for (auto* combatant : CombatantsOnField(State())) SetStat(*combatant, Stat::Critical, 0);
    }
    void WaitForLongTurn() {
        WaitForTurn();
        State().Players.Moves = 99;
    }
    void TapOn(const CombatantState& combatant) {
        TapAt(Camera::Main()->WorldToScreen(GetPresentation(combatant).Transform().ToWorld({0, 0.7f, 0})));
        Frame();
    }
    /// The index of the enemy whose head is nearest to the marker.
    int MarkedEnemy() {
        const auto marker = world.Find<EnemyTargetMarker>();
        if (!marker) return -1;
        const auto& enemies = State().Dungeon.CurrentWave()->Npcs.Combatants;
        const auto distance = [&](const CombatantState& enemy) {
            return glm::distance(
                vec2(Camera::Main()->WorldToScreen(GetPresentation(enemy).GetHeadAnchor().WorldPosition())),
                ScreenCenter(marker->object()));
        };
        return int(std::ranges::min_element(enemies, {}, distance) - enemies.begin());
    }
};

TEST_F(FightersTest, FirstBattleIsShownFromTheLoadingOverlayToTheLastRoom) {
    BeginIn({});
    const auto everyFrame = world.DrawingBegins.Subscribe([this] { ExpectSoundField(); });
    Enter("meadow_01");
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(world.FindAll<CharacterView>(false).size(), 2u); // the bunnies wait alone
    Frame();
    WaitFor("HealthBars");
    for (const int bunny : {0, 1}) EXPECT_NE(MotionOf(Enemy(bunny)), "Offstage");

    WaitFor("Good Morning!");
    EXPECT_TRUE(GetPresentation(Hero(0)).IsVisible());
    EXPECT_FALSE(GetPresentation(Hero(1)).IsVisible());
    Wait(1.25);
    EXPECT_FALSE(IsOpen(UiId::LandingSkillOverlay));
    WaitUntil("the others arrive", [&] { return GetPresentation(Hero(1)).IsVisible(); });
    EXPECT_TRUE(ViewOf(Hero(0)).Components().TimelineChooser->Director().playing()); // while he still shows off
    WaitForLongTurn();
    EXPECT_GT(ViewOf(Hero(0)).object().WorldPosition().x, ViewOf(Hero(1)).object().WorldPosition().x); // the tank
    auto& fenna = Hero(1);
    SetStat(fenna, Stat::Critical, 0);

    Play(fenna, "Solid Thwack");
    WaitUntil("the blow lands", [&] { return BarOf(Enemy(0)).CurrentHealth() != 140; });
    EXPECT_GT(ViewOf(fenna).Components().TimelineChooser->Director().time, 0.2); // not before the swing
    EXPECT_EQ(BarOf(Enemy(0)).CurrentHealth(), 40);
    EXPECT_THAT(TextsOnScreen(), ElementsAre("100"));
    EXPECT_GT(ViewOf(Enemy(0)).object().GetInChildren<RenderGroup>()->overlayColor.a, 0.9f); // the flash
    EXPECT_TRUE(ViewOf(Enemy(0)).object().Find("Ouch")->active());
    WaitForTurn();

    Play(Hero(0), "Stand Behind Me");
    WaitForTurn();
    EXPECT_NEAR(BarOf(Hero(0)).Shield(), 90, 0.01);
    EXPECT_TRUE(ShowsFooter(Hero(0)));

    SetStat(fenna, Stat::Attack, 5);
    Play(fenna, "Itching Powder");
    WaitForTurn();
    std::vector<bool> bites;
    std::string badges;
    for (int turn = 0; turn < 4; ++turn) {
        if (const auto badge = BarOf(Enemy(0)).object().Find("Turns")) badges += badge->Get<Label>()->text;
        const float before = BarOf(Enemy(0)).CurrentHealth();
        EndTurn();
        WaitForLongTurn();
        bites.push_back(BarOf(Enemy(0)).CurrentHealth() < before);
    }
    EXPECT_THAT(bites, ElementsAre(true, true, true, false));
    EXPECT_EQ(badges, "321");
    EXPECT_THAT(GetPresentation(Enemy(0)).Buffs(), IsEmpty());

    SetStat(fenna, Stat::Attack, 1000);
    for (int blows = 0; blows < 6; ++blows) {
        Play(fenna, "Solid Thwack");
        WaitForLongTurn();
        ExpectBarsMatchTheEngine();
        EXPECT_EQ(world.Find<RoomIndicatorView>()->object().Find("Current")->Get<Label>()->text,
                  std::to_string(State().Dungeon.CurrentWaveIndex + 1));
    }
    EXPECT_EQ(State().Dungeon.CurrentWaveIndex, 2);
    EXPECT_EQ(world.FindAll<CharacterView>().size(), 6u); // the earlier waves are gone
}

TEST_F(FightersTest, NumbersShowWhatReallyChanged) {
    BeginIn({{"O"}});
    EnterAndWait();
    auto &ox = Enemy(0), &fenna = Hero(1), &mogga = Hero(2);
    SetStat(fenna, Stat::Attack, 100);
    const auto numbersOf = [&](CombatantState& hero, const char* ability) {
        Play(hero, ability);
        std::set<std::string> texts;
        for (const double end = world.time + 3; world.time < end; Frame())
            for (const auto& text : TextsOnScreen()) texts.insert(text);
        WaitForLongTurn();
        return texts;
    };
    SetStat(ox, Stat::Shield, 30);
    EXPECT_THAT(numbersOf(fenna, "Solid Thwack"), ElementsAre("30", "70"));
    SetStat(ox, Stat::Shield, 500);
    EXPECT_THAT(numbersOf(fenna, "Solid Thwack"), ElementsAre("100"));

    EndTurn();
    WaitForLongTurn();
    SetStat(mogga, Stat::Health, int(mogga.Health()) - 10);
    EXPECT_THAT(numbersOf(mogga, "Warm Soup"), ElementsAre("10"));
    EXPECT_THAT(numbersOf(mogga, "Warm Soup"), IsEmpty());
    ExpectBarsMatchTheEngine();
}

TEST_F(FightersTest, EffectCountsTheTurnsOfItsCardAndGoesWithTheLast) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    EnterAndWait({"Drubb", "Tilly", "Orlo", "Ismene"});
    auto &drubb = Hero(0), &tilly = Hero(1), &orlo = Hero(2), &ismene = Hero(3), &ox = Enemy(0);
    SetStat(ox, Stat::Health, 9999);
    const auto countTurns = [&](const CombatantState& fighter) {
        std::string onBar, inDetails;
        const auto add = [](std::string& turns, const SceneObject& view) {
            turns += view.Find("Turns")->Get<Label>()->text;
        };
        for (const auto& icon : BarOf(fighter).object().GetAllInChildren<BuffView>()) add(onBar, icon->object());
        GetPresentation(fighter).ShowDetails(fighter);
        Wait(0.6);
        TapAndWait("EffectsTab");
        for (const auto& row : world.FindAll<StatusEffectDetail>(false)) add(inDetails, row->object());
        TapAndWait("Exit");
        EXPECT_EQ(onBar, inDetails);
        return onBar;
    };
    const std::tuple<CombatantState&, const char*, CombatantState&, std::vector<std::string>> cards[] = {
        {tilly, "Grandmother's Chilli", drubb, {"33", "33", "22", "11"}}, // "for 3 turns", after the running one
        {orlo, "The Last Straw", drubb, {"22", "11"}},                    // "for 2 turns", which are the enemy's
        {drubb, "Taste Test", drubb, {"2", "1"}},                         // "in this turn and the next"
        {ismene, "Overdue", ox, {"2", "1"}},
    };
    for (const auto& [hero, card, target, turns] : cards) {
        SCOPED_TRACE(card);
        Play(hero, card);
        for (WaitForLongTurn(); const auto& expected : turns) {
            EXPECT_EQ(countTurns(target), expected);
            EndTurn();
            WaitForLongTurn();
        }
        EXPECT_EQ(countTurns(target), "");
    }
}

TEST_F(FightersTest, EffectThatMadeSomebodyActEndsWithTheCard) {
    BeginIn({{"bb"}});
    EnterAndWait({"Ugmar", "Bram", "Mogga"});
    for (auto& enemy : State().Dungeon.CurrentWave()->Npcs.Combatants) SetStat(enemy, Stat::Health, 9999);
    Play(Hero(0), "Everybody Sing");
    WaitUntil("they sing", [&] { return GetPresentation(Hero(1)).Buffs().contains("Song"); });
    WaitForTurn();
    for (const auto& hero : State().Players.Combatants)
        EXPECT_FALSE(GetPresentation(hero).Buffs().contains("Song")) << hero.Character->Name;
}

TEST_F(FightersTest, TapMovesTheMarkerOnlyToEnemiesThatCanBeHit) {
    BeginIn({{"Hbb"}});
    EnterAndWait();
    Wait(1); // the camera comes to rest
    EXPECT_EQ(MarkedEnemy(), 0);
    EXPECT_EQ(TimesHeard("UI_Target_Select"), 1);
    TapOn(Enemy(2));
    EXPECT_EQ(MarkedEnemy(), 2);
    ViewOf(Enemy(2)).object().position.x += 3; // it recoils
    Frame();
    EXPECT_EQ(MarkedEnemy(), 2);
    ViewOf(Enemy(2)).object().position.x -= 3;
    TapOn(Hero(0));
    EXPECT_EQ(MarkedEnemy(), 2);

    SetStat(Enemy(2), Stat::Health, 1);
    Play(Hero(1), "Solid Thwack");
    WaitForTurn();
    Wait(1);
    EXPECT_FALSE(BarOf(Enemy(2)).object().active());
    TapOn(Enemy(1));
    TapOn(Enemy(2));
    EXPECT_EQ(MarkedEnemy(), 1);

    EndTurn("Roll Up");
    WaitForTurn();
    Wait(1);
    TapOn(Enemy(1));
    EXPECT_EQ(MarkedEnemy(), 0);
}

TEST_F(FightersTest, CounterattackFollowsTheBlowAndTauntEndsWithItsOwnersTurn) {
    BeginIn({{"H"}});
    EnterAndWait();
    EndTurn("Roll Up");
    WaitForLongTurn();
    EXPECT_TRUE(ShowsFooter(Enemy(0)));

    const float enemyHealth = BarOf(Enemy(0)).CurrentHealth(), heroHealth = BarOf(Hero(2)).CurrentHealth();
    Play(Hero(2), "Solid Thwack");
    WaitUntil("the blow lands", [&] { return BarOf(Enemy(0)).CurrentHealth() < enemyHealth; });
    EXPECT_EQ(BarOf(Hero(2)).CurrentHealth(), heroHealth);
    WaitForTurn();
    EXPECT_LT(BarOf(Hero(2)).CurrentHealth(), heroHealth);

    EndTurn();
    WaitForTurn();
    EXPECT_FALSE(ShowsFooter(Enemy(0)));
    EXPECT_THAT(GetPresentation(Enemy(0)).Buffs(), ElementsAre("AttackUp")); // because it is alone
}

TEST_F(FightersTest, HeroWhoFellInAnEarlierRoomIsRevivedWithViewAndBar) {
    BeginIn({{"b/O"}});
    EnterAndWait();
    auto& fenna = Hero(1);
    SetStat(Hero(0), Stat::TargetConstraint, -1);
    SetStat(Hero(2), Stat::TargetConstraint, -1);
    SetStat(fenna, Stat::Health, 1);
    EndTurn("Nibble");
    WaitForLongTurn();
    ASSERT_TRUE(fenna.IsDead());
    GetPresentation(fenna).PlayVictoryAnimation();
    Wait(1);
    EXPECT_EQ(MotionOf(fenna), "Death");

    SetStat(Enemy(0), Stat::Health, 1);
    Play(Hero(0), "Solid Thwack");
    WaitForLongTurn();
    EXPECT_FALSE(GetPresentation(fenna).IsVisible());
    EXPECT_EQ(MotionOf(Hero(0)), "Idle"); // it no longer runs

    Play(Hero(2), "Rise and Shine");
    WaitUntil("she rises", [&] { return GetPresentation(fenna).IsVisible(); });
    EXPECT_TRUE(BarOf(fenna).object().active());
    WaitForTurn();
    Wait(1);
    EXPECT_EQ(ViewOf(fenna).object().Find("Figure")->alpha, 1);
    ExpectBarsMatchTheEngine();
}

TEST_F(FightersTest, OnlyTheBarShowsWhatAShieldLosesAtATurnStart) {
    BeginIn({{"O"}});
    EnterAndWait();
    Play(Hero(1), "Itching Powder");
    WaitForTurn();
    SetStat(Enemy(0), Stat::Shield, 500);
    Wait(1.5); // the card's texts have ended
    EndTurn();
    for (const double end = world.time + 3; world.time < end; Frame()) EXPECT_THAT(TextsOnScreen(), IsEmpty());
    WaitForLongTurn();
    EXPECT_LT(Enemy(0).CurrentStats.Get(Stat::Shield), 500);
    ExpectBarsMatchTheEngine();
}

TEST_F(FightersTest, HeroWhoUsesUpItsShieldIsNotHurt) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    EnterAndWait({"Hedda"});
    auto& hedda = Hero(0);
    SetStat(hedda, Stat::Shield, 100);
    Play(hedda, "Cast Off");
    WaitUntil("the shield is gone", [&] {
        EXPECT_NE(MotionOf(hedda), "Hurt");
        return Model().CanPlayCard;
    });
    ExpectBarsMatchTheEngine();
}

TEST_F(FightersTest, SoupThatAlsoHitsAnEnemyIsPouredOverTheHealedHero) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    EnterAndWait();
    SetStat(Hero(2), Stat::Health, 100);
    Play(Hero(0), "Warm Soup");
    Wait(0.3);
    EXPECT_EQ(ViewOf(Hero(0)).AbilityResult->SelectedTargetView().get(), &ViewOf(Hero(2)));
}

TEST_F(FightersTest, BarShowsTheHealAndTheStolenLifeThatCameWithIt) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    EnterAndWait({"Ugmar", "Bram"}); // his honey lets everybody steal life
    SetStat(Hero(1), Stat::Health, 100);
    Play(Hero(1), "Warm Soup"); // the show begins with the stolen life, the battle with the heal
    WaitForTurn();
    ExpectBarsMatchTheEngine();
}

TEST_F(FightersTest, BlowToAllIsAimedAtTheSelectedHeroAndNotAtTheOnlyShield) {
    const GameDataScope gameData;
    BeginIn({{"D"}});
    EnterAndWait();
    SetStat(Hero(0), Stat::Shield, 50);
    SetStat(Hero(2), Stat::Health, 9999); // the first enemy aims at the healthiest
    EndTurn("Cold Tea");
    WaitUntil("he blows", [&] { return ViewOf(Enemy(0)).AbilityResult != nullptr; });
    EXPECT_EQ(ViewOf(Enemy(0)).AbilityResult->SelectedTargetView().get(), &ViewOf(Hero(2)));
}

TEST_F(FightersTest, BannerCoversTheOldTurnUntilItsOwnStarts) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    EnterAndWait({"Mogga", "Bram", "Fenna", "Drubb"}); // everybody sprouts, and heals one after another
    for (auto& hero : State().Players.Combatants) SetStat(hero, Stat::Health, 100);
    EndTurn();
    WaitUntil("the enemies' ribbon shows", [&] {
        const auto banner = world.Find<TurnBanner>();
        return banner && banner->object().Find("Enemy")->alpha > 0;
    });
    WaitUntil("the heroes heal", [&] { return Hero(0).Health() > 100; });
    Wait(0.1);
    for (; !Model().CanPlayCard; Frame())
        EXPECT_TRUE(IsOpen(UiId::TurnBannerOverlay) || Model().CurrentCombatantType.Value() == CombatantType::Player);
}

TEST_F(FightersTest, NobodyHealsAfterTheBattleIsLeft) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    for (int frame = 0; frame < 25; ++frame) { // the next hero's turn to heal comes after 21
        EnterAndWait({"Mogga", "Bram", "Fenna", "Drubb"});
        for (auto& hero : State().Players.Combatants) SetStat(hero, Stat::Health, 100);
        EndTurn();
        WaitUntil("the heroes heal", [&] { return Hero(0).Health() > 100; });
        Wait(frame / 60.);
        Leave();
    }
}

TEST_F(FightersTest, FourthStatusIconAppearsOnceAnotherIsGone) {
    const GameDataScope gameData;
    BeginIn({{"O"}});
    EnterAndWait({"Mogga", "Jory", "Grunda"});                           // everybody sprouts
    for (const int hero : {1, 2}) SetStat(Hero(hero), Stat::Attack, 10); // the enemy must survive three cards
    const auto hasIcon = [&](const char* effect) {
        const auto sprite = ServiceLocator<IStatusEffectsIconLoader>::Service().Load(effect);
        return std::ranges::any_of(BarOf(Hero(1)).object().GetAllInChildren<Image>(),
                                   [&](const auto& image) { return image->sprite == sprite; });
    };
    Play(Hero(1), "Laundry Basket");
    WaitForTurn();
    Play(Hero(2), "Everybody Duck");
    WaitForTurn();
    EXPECT_TRUE(hasIcon("Sprout") && hasIcon("Stealth") && hasIcon("CritChanceUp"));
    EXPECT_FALSE(hasIcon("Ducking"));
    Play(Hero(1), "Handful of Gravel"); // gives him away
    WaitForTurn();
    EXPECT_FALSE(hasIcon("Stealth"));
    EXPECT_TRUE(hasIcon("Ducking"));
}

TEST_F(FightersTest, HeroWhoAttacksFromHidingIsNoTarget) {
    BeginIn({{"O"}});
    EnterAndWait({"Jory", "Bram", "Mogga"});
    Play(Hero(0), "Laundry Basket");
    WaitForLongTurn();
    EXPECT_EQ(ViewOf(Hero(0)).Components().SkinnedMeshRenderers[0]->materials[0]->shader, CharacterView::StealthShader);
    Play(Hero(0), "Itching Powder");
    Wait(0.3);
    EXPECT_EQ(ViewOf(Hero(0)).AbilityResult->TargetsViews().size(), 1u);
}

TEST_F(FightersTest, VoicesAndMusicFollowTheBattle) {
    BeginIn({{"bb"}});
    EnterAndWait({"Fenna", "Bram", "Mogga"});
    SetStat(Enemy(0), Stat::Health, 1);
    SetStat(Enemy(1), Stat::Health, 9999);
    Play(Hero(0), "A Hundred Needles");
    WaitForTurn();
    ASSERT_TRUE(Enemy(0).IsDead());
    EXPECT_EQ(TimesHeard("Voice_Fenna"), 1);
    EXPECT_EQ(TimesHeard("Voice_DustBunny"), 1);
    EXPECT_EQ(SoundEngine::Get().Switch("SG_Music_Progression", *Find("AudioManager")), "C"); // one enemy is left
}

TEST_F(FightersTest, HeroWhoseShieldIsEatenByADeadlyBlowStaysDown) {
    BeginIn({{"m"}});
    EnterAndWait();
    SetStat(Enemy(0), Stat::Attack, 100);
    SetStat(Hero(0), Stat::TargetConstraint, 1);
    SetStat(Hero(0), Stat::Health, 1);
    EndTurn("Moth Hole");
    WaitForLongTurn();
    Wait(1);
    ASSERT_TRUE(Hero(0).IsDead());
    EXPECT_EQ(MotionOf(Hero(0)), "Death");
    EXPECT_FALSE(BarOf(Hero(0)).object().active());
    Picture("moth-hole");
}

TEST_F(FightersTest, SleeperDozesWithLockedCardsUntilAHitOrTheEndOfItsTurn) {
    BeginIn({{"O"}});
    EnterAndWait();
    auto& bram = Hero(0);
    std::set<Guid> locked;
    const auto disabled = Model().OnAbilityDisabled.Subscribe([&](auto& id) { locked.insert(id); });
    const auto enabled = Model().OnAbilityEnabled.Subscribe([&](auto& id) { locked.erase(id); });
    SetStat(bram, Stat::TargetConstraint, 1);
    SetStat(Enemy(0), Stat::Attack, 10);
    const auto fallAsleep = [&] {
        for (int tries = 0; tries < 40 && !bram.IsSleeping(); ++tries) {
            EndTurn("Hush-a-Bye");
            WaitForLongTurn();
        }
        EXPECT_EQ(MotionOf(bram), "Doze");
        EXPECT_THAT(locked, testing::UnorderedElementsAreArray(bram.Character->ActiveAbilityIds));
    };
    const auto expectAwake = [&] {
        Wait(0.6);
        EXPECT_NE(MotionOf(bram), "Doze");
        EXPECT_THAT(locked, IsEmpty());
    };

    fallAsleep();
    GetPresentation(bram).PlayHurtAnimation();
    Wait(0.6);
    EXPECT_EQ(MotionOf(bram), "Doze"); // back to it after flinching
    EndTurn();
    WaitFor("Enemy turn");
    expectAwake();
    WaitForLongTurn();

    fallAsleep();
    for (const auto& effect : bram.StatusEffects) effect->Duration = 9; // it would not run out
    EndTurn("Nibble");
    WaitUntil("it is hit", [&] { return MotionOf(bram) == "Hurt"; });
    expectAwake();
}

TEST_F(FightersTest, HeroesArriveAfterALandingThatDoesNothingAndWithoutOne) {
    BeginIn({{"D/b"}});
    EnterAndWait({"Jory", "Bram"}); // "Boo!" cannot stun a boss
    EXPECT_TRUE(GetPresentation(Hero(0)).IsVisible() && GetPresentation(Hero(1)).IsVisible());

    for (auto& hero : State().Players.Combatants) hero.LandingAbility.reset();
    SetStat(Enemy(0), Stat::Health, 1);
    Play(Hero(1), "Solid Thwack");
    WaitUntil("the next enemy stands",
              [&] { return State().Dungeon.CurrentWaveIndex == 1 && FindPresentation(Enemy(0)); });
    EXPECT_EQ(MotionOf(Hero(0)), "Arrive");
    WaitForTurn();
    ExpectBarsMatchTheEngine();
}

TEST_F(FightersTest, EveryHeroLeadsAndEveryEnemyAppearsWithBarsInStepWithTheEngine) {
    const char* environments[] = {"Meadow", "Harbour", "ToastedHills", "PillowPeaks", "SockShore",
                                  "Pantry", "Cellar",  "Attic",        "CloudNine"};
    const char* waves[] = {"bm/O", "pt/A", "cF/S", "H/Mu", "Dtt/b", "OAFS/c"};
    std::vector<Arena> arenas;
    for (std::size_t i = 0; i < std::size(Heroes); ++i)
        arenas.push_back({waves[i % 6], environments[i % std::size(environments)]});
    BeginIn(arenas);
    Log::Instance().SetLogLevel(LogLevel::Warning);
    const Finally quiet([] { Log::Instance().SetLogLevel(LogLevel::Error); });
    testing::internal::CaptureStderr();
    const auto everyFrame = world.DrawingBegins.Subscribe([this] { ExpectSoundField(); });

    for (std::size_t leader = 0; leader < std::size(Heroes); ++leader) {
        SCOPED_TRACE(Heroes[leader]);
        Enter("arena" + std::to_string(leader), {Heroes[leader], Heroes[(leader + 1) % 12], Heroes[(leader + 5) % 12]});
        WaitFor(Hero(0).LandingAbility->Ability->Name);
        for (int action = 0; action < 12; ++action) {
            WaitUntil("input is due", [&] { return Model().CanPlayCard || Sees("Victory!") || Sees("DefeatScreen"); });
            if (!Model().CanPlayCard) break;
            ExpectBarsMatchTheEngine();
            auto& team = State().Players;
            const auto card = std::ranges::find_if(team.Hand, Combat::Hybrid::CanPlay);
            GetService<SignalBus>().Fire(AbilityCardUseMessage{card == team.Hand.end() ? Guid() : card->Id});
            Wait(0.1);
        }
        Leave();
    }
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::Not(testing::HasSubstr("Sync issue")));
}

TEST_F(FightersTest, LeavingAtAnyMomentLeavesCleanBars) {
    BeginIn({{"b/b"}});
    const std::function<void()> moments[] = {
        [&] { WaitFor("Good Morning!"), Wait(0.6); },
        [&] {
            WaitForLongTurn();
            Play(Hero(0), "Everything Soup"); // shields, icons and the footer
            WaitForTurn();
            Play(Hero(1), "Itching Powder");
            WaitUntil("it hits", [&] { return MotionOf(Enemy(0)) == "Hurt"; });
        },
        [&] {
            WaitForLongTurn();
            SetStat(Enemy(0), Stat::Health, 1);
            Play(Hero(1), "Solid Thwack");
            WaitFor("Onwards!");
        },
        [] {},
    };
    for (const auto& reachMoment : moments) {
        Enter("arena0");
        Wait(0.3);
        for (const auto* combatant : CombatantsOnField(State())) {
            const auto& bar = BarOf(*combatant).object();
            EXPECT_EQ(bar.Find("Current")->size.x, 152);
            EXPECT_FALSE(bar.Find("Shield")->active() || ShowsFooter(*combatant));
            EXPECT_TRUE(bar.Find("Statuses")->children().empty());
            for (const auto& dot : bar.GetAllInChildren<Toggle>(true)) EXPECT_FALSE(dot->on());
        }
        reachMoment();
        Leave();
        EXPECT_THAT(world.FindAll<CharacterView>(), IsEmpty());
    }
}

TEST_F(FightersTest, MissingPicturesStopNothing) {
    const TempContent content;
    remove(content.path / "bundles/tilly2d/UI_CombatHUD_Texture_LandingSkill.json");
    remove(content.path / "resources/Combat/Effects/AttackUp.json");
    BeginIn({{"b"}});
    Enter("arena0", {"Tilly"});
    WaitFor("Big Stretch");
    EXPECT_EQ(world.Find<LandingAbilityOverlay>()->object().GetInChildren<RawImage>()->texture->Pixel(0, 0),
              Color(1, 0, 1));
    WaitForTurn();
    EXPECT_FALSE(BarOf(Hero(0)).object().Find("Statuses")->children()[0].Get<Image>()->sprite);
}

TEST_F(FightersTest, AllFightersAndBarsAreInViewAtEveryShapeAndNoEnemyHidesAnother) {
    BeginIn({{"OAOS"}, {"tDt"}});
    for (const auto* arena : {"arena0", "arena1"}) {
        Enter(arena, {"Ismene", "Ugmar", "Orlo", "Grunda"});
        WaitForTurn();
        for (const auto* combatant : CombatantsOnField(State()))
            for (const auto* id : {"Itch", "Soup", "AttackUp"}) GetPresentation(*combatant).ShowBuff(id, 1);
        for (const vec2 screen : {vec2(1024, 768), vec2(1280, 720), vec2(1680, 720)})
            for (const auto side : {CombatantType::Npc, CombatantType::Player}) {
                SetScreenSize(screen);
                GetService<CombatService>().StartTurn(side); // moves the camera
                Wait(1.2);
                ExpectSoundField();
                std::vector<vec2> enemies; // from the left edge to the right one
                for (const auto* combatant : CombatantsOnField(State())) {
                    SCOPED_TRACE(fmt::format("{} at {}", combatant->Character->Name, screen.x));
                    const auto& view = ViewOf(*combatant);
                    std::vector<float> edges;
                    for (const float x : {-view.Data().Radius, view.Data().Radius}) {
                        const vec2 foot = Camera::Main()->WorldToScreen(view.object().ToWorld({x, 0, 0}));
                        EXPECT_TRUE((Rect{{0, screen.y / 4}, screen}.Contains(foot))) << foot.x << ", " << foot.y;
                        edges.push_back(foot.x);
                    }
                    if (combatant->IsNpc()) enemies.emplace_back(std::ranges::min(edges), std::ranges::max(edges));
                    const Rect bar = BarOf(*combatant).Bounds(), layer = BarOf(*combatant).object().parent()->rect();
                    EXPECT_TRUE(layer.Contains(bar.min) && layer.Contains(bar.max()));
                }
                std::ranges::sort(enemies, {}, &vec2::x);
                for (std::size_t i = 1; i < enemies.size(); ++i)
                    EXPECT_LT(enemies[i - 1].y - enemies[i].x, 0.15f * (enemies[i].y - enemies[i].x));
            }
        if (Enemy(1).Character->Name == "Baron Draught")
            for (const int minion : {0, 2})
                EXPECT_GT(ViewOf(Enemy(1)).object().WorldPosition().z,
                          ViewOf(Enemy(minion)).object().WorldPosition().z);
        Leave();
    }
}

// ---- damage triggers. The combat clock stands still, and the test sends what a timeline would.

struct DamageTriggerTest : FightersTest {
    std::vector<bool> controls;
    void OnUltimate(const UltimateAbilitySignal& signal) { controls.push_back(signal.EnableUi); }

    void PlayFrozen(const char* hero, const char* ability) {
        BeginIn({{"OOO"}});
        GetService<SignalBus>().Subscribe<UltimateAbilitySignal>({*this, &DamageTriggerTest::OnUltimate});
        EnterAndWait({hero});
        before = Healths();
        GetService<ITimekeeperAdapter>().SetCombatTimeScale(0);
        Play(Hero(0), ability);
        Wait(0.3);
        ASSERT_EQ(Healths(), before);
    }
    std::vector<float> Healths() {
        return {BarOf(Enemy(0)).CurrentHealth(), BarOf(Enemy(1)).CurrentHealth(), BarOf(Enemy(2)).CurrentHealth()};
    }
    /// A letter for each enemy whose bar has dropped.
    std::string Hit() {
        std::string letters;
        for (int i = 0; i < 3; ++i)
            if (Healths()[i] < before[i]) letters += char('A' + i);
        return letters;
    }
    static void Send(const ITinyMessage& message) { GetService<ITinyMessengerService>().Publish(message); }
    std::vector<float> before;
};

TEST_F(DamageTriggerTest, IndexCountsTargets) {
    PlayFrozen("Drubb", "Wide Sweep");
    Send(TriggerDamageOnTargetMessage(7));
    EXPECT_EQ(Hit(), "");
    Send(TriggerDamageOnTargetMessage(0));
    EXPECT_EQ(Hit(), "A");
    Send(TriggerDamageOnTargetMessage(1));
    EXPECT_EQ(Hit(), "AB");
    Send(TriggerMultipleDamageOnTargetMessage(2, 0, 1)); // no hits count as one
    ExpectBarsMatchTheEngine();
}

TEST_F(DamageTriggerTest, BarIsRightAfterTheLastOfMultipleHits) {
    PlayFrozen("Drubb", "Solid Thwack");
    for (int hit = 1; hit <= 3; ++hit) Send(TriggerMultipleDamageOnTargetMessage(0, 3, hit));
    ExpectBarsMatchTheEngine();
}

TEST_F(DamageTriggerTest, MultipleHitsShareTheDamageAndKillWithTheLast) {
    BeginIn({{"OOO"}});
    EnterAndWait({"Drubb"});
    SetStat(Hero(0), Stat::Attack, 3000);
    GetService<ITimekeeperAdapter>().SetCombatTimeScale(0);
    Play(Hero(0), "Solid Thwack");
    Wait(0.3);
    for (int hit = 1; hit <= 3; ++hit) {
        const float health = BarOf(Enemy(0)).CurrentHealth();
        Send(TriggerMultipleDamageOnTargetMessage(0, 3, hit));
        EXPECT_EQ(MotionOf(Enemy(0)), hit < 3 ? "Hurt" : "Death");
        EXPECT_LE(BarOf(Enemy(0)).CurrentHealth(), health); // far more damage than health does not raise the bar
    }
    Wait(0.6);
    EXPECT_THAT(TextsOnScreen(), ElementsAre("1000", "1000", "1000"));
}

TEST_F(DamageTriggerTest, StolenLifeReturnsWithTheBlowAndMakesNobodyATarget) {
    BeginIn({{"OOO"}});
    EnterAndWait({"Drubb", "Bram", "Mogga"});
    SetStat(Hero(0), Stat::Health, 100);
    Play(Hero(0), "Taste Test");
    WaitForLongTurn();
    before = Healths();
    const float health = BarOf(Hero(0)).CurrentHealth();
    GetService<ITimekeeperAdapter>().SetCombatTimeScale(0);
    Play(Hero(0), "Wide Sweep");
    Wait(0.3);
    EXPECT_EQ(ViewOf(Hero(0)).AbilityResult->TargetsViews().size(), 3u);
    Send(TriggerDamageOnTargetMessage(1));
    EXPECT_EQ(Hit(), "B");
    EXPECT_GT(BarOf(Hero(0)).CurrentHealth(), health);
    Send(TriggerDamageOnTargetMessage(-1));
    ExpectBarsMatchTheEngine();
}

struct LostAttackerTest : DamageTriggerTest, testing::WithParamInterface<void (*)(CharacterView&)> {};

TEST_P(LostAttackerTest, EndsTheWaitAppliesTheChangesAndBringsBackTheControls) {
    PlayFrozen("Drubb", "The Whole Lake");
    EXPECT_THAT(controls, ElementsAre(false));
    GetParam()(ViewOf(Hero(0)));
    WaitForTurn();
    EXPECT_EQ(Hit(), "ABC");
    EXPECT_THAT(controls, ElementsAre(false, true));
}
INSTANTIATE_TEST_SUITE_P(HiddenStoppedOrDestroyed, LostAttackerTest,
                         testing::Values([](CharacterView& view) { view.object().SetActive(false); },
                                         [](CharacterView& view) { view.StopAll(); },
                                         [](CharacterView& view) { view.object().Destroy(); }));

TEST_F(DamageTriggerTest, SpecialThatThrowsBringsBackTheControls) {
    BeginIn({{"D"}});
    GetService<SignalBus>().Subscribe<UltimateAbilitySignal>({*this, &DamageTriggerTest::OnUltimate});
    EnterAndWait({"Drubb"});
    SetStat(Hero(0), Stat::Attack, 5); // the ox outlives it
    auto& chooser = const_cast<CharacterViewComponents&>(ViewOf(Hero(0)).Components()).TimelineChooser;
    const auto removed = std::exchange(chooser, {});
    Play(Hero(0), "The Whole Lake");
    WaitForTurn();
    chooser = removed;
    EXPECT_THAT(failures.Take(), ElementsAre(testing::HasSubstr("HybridAbilityExecutionDirector")));
    EXPECT_THAT(controls, ElementsAre(false, true));
    See("SkipButton");
}

TEST_F(FightersTest, PlayedCardFlashesItsHeroAndChargesItsMeter) {
    BeginIn({{"O"}});
    EnterAndWait();
    auto& team = State().Players;
    const auto card = team.Hand.at(0);
    const auto& owner = *card.Owner;
    GetService<SignalBus>().Fire(AbilityCardUseMessage(card));
    EXPECT_TRUE(ViewOf(owner).object().GetInChildren<ParticleSystemPoolable>());
    Wait(0.2);
    WaitForTurn();
    const auto dots = BarOf(owner).object().GetAllInChildren<Toggle>();
    EXPECT_GT(owner.UltimateCharge, 0);
    EXPECT_EQ(std::ranges::count_if(dots, [](auto& dot) { return dot->on(); }), owner.UltimateCharge);
}

TEST_F(FightersTest, CardEffectIsACopyOfItsTemplate) {
    const TempContent content;
    content.Write("resources/Combat/CardEffects/CardSelectWhite", R"({ "name": "White" })");
    Begin();
    auto& card = SceneObject::Make("Card");
    GetService<ICardEffectFactory>().GetInstanceOfEffect(CardEffect::CardSelectWhite, card);
    EXPECT_FALSE(GetService<ICardEffectFactory>().GetInstanceOfEffect(CardEffect(7), card));
    ASSERT_EQ(card.children().size(), 1u);
    EXPECT_EQ(card.children()[0].name, "White");
}

TEST_F(FightersTest, StolenHealthHasTheColourOfAHeal) {
    BeginIn({{"O"}});
    EnterAndWait();
    const auto colorOf = [&](int value, const char* controller) {
        Wait(1.5); // the text before has ended
        GetPresentation(Hero(0)).TakeDamage(value, true, controller);
        return *world.Find<CombatText>()->object().GetInChildren<Label>()->bottomColor;
    };
    EXPECT_EQ(colorOf(20, "Damage"), colorOf(20, "Heal"));
    EXPECT_NE(colorOf(-20, "Damage"), colorOf(20, "Damage"));
}

TEST_F(FightersTest, TextsThatFollowCloselyAreStaggered) {
    BeginIn({{"O"}});
    EnterAndWait();
    auto& bram = GetPresentation(Hero(0));
    for (const auto* text : {"One", "None", "AttackUp", "Three"}) bram.ShowAbilityText(text);
    EXPECT_THAT(TextsOnScreen(), ElementsAre("One"));
    Wait(0.3);
    EXPECT_THAT(TextsOnScreen(), ElementsAre("One", "Attack Up"));
    bram.ShowAbilityText("Now");
    EXPECT_THAT(TextsOnScreen(), Contains("Now"));
    Wait(1.5);
    EXPECT_THAT(world.FindAll<CombatText>(false), IsEmpty());
}

} // namespace Korvane::Client
