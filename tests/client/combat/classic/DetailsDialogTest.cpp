#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/heroes/abilities/HeroScreenAbilityViews.h"
#include "tests/client/combat/classic/ClassicTest.h"

namespace Korvane::Client {

struct DetailsDialogTest : ClassicTest {
    /// Hedda's landing shields everybody, and the mayor has only "Damp Patch" to answer with.
    void BeginPoisonedAndShielded(const std::vector<std::string>& team = {"Hedda", "Fenna"}) {
        BeginAgainst("M", team);
        for (auto& ability : Enemy(0).ActiveAbilities) ability.IsMuted = ability.Ability->Name != "Damp Patch";
        while (Current().Character->AssetId != "Hedda") Choose(0);
        Choose(1);
        SetStat(Hero(0), Stat::Health, 350);
        SetStat(Hero(0), Stat::Shield, 100);
    }
    std::string TextOf(std::string_view name) { return Find(name)->Get<Label>()->text; }
};

TEST_F(DetailsDialogTest, ShowsAHeroWithItsEffectsAndAbilities) {
    BeginPoisonedAndShielded();
    auto& unknown = *Hero(0).StatusEffects.emplace_back(std::make_unique<Combat::StatusEffectState>());
    unknown.Initialize("", &Hero(0), &Hero(0), 2, Model::AbilityBehaviour::Debuff);
    unknown.AssetsId = "Hiccups";
    OpenDetails(Hero(0));
    See("Hedda Purl");
    EXPECT_EQ(Find("HealthBar")->Find("Color")->Get<Image>()->sprite, GetColorSign(CharacterColor::Purple));
    See(fmt::format("350 / {}", int(Hero(0).CurrentStats.InitialStats.Health) + 100));
    Tap("EffectsTab");
    Wait(0.1);
    EXPECT_FALSE(Sees("NoEffects"));
    const auto row = [&](const char* name) { return Find(name)->parent(); };
    EXPECT_TRUE(row("Poison")->Find("Down")->active());
    EXPECT_FALSE(row("Hiccups")->Find("Icon")->active());
    EXPECT_EQ(row("Hiccups")->Find("Turns")->Get<Label>()->text, "2");

    const auto poison = row("Poison")->Find("Description")->Get<Label>()->text;
    for (int hold = 0; hold < 2; ++hold) {
        Press(TapPoint("Poison"), 0.5, [&] { See("Tooltip"); });
        EXPECT_FALSE(Sees("Tooltip"));
    }

    Tap("AbilitiesTab");
    Wait(0.1);
    See("Coats On");
    EXPECT_FALSE(Sees("Levels"));
    Press(TapPoint("ActiveAbility"), 0.5, [&] { See("Tooltip"); });
    EXPECT_FALSE(Sees("Tooltip"));
    Tap("Exit");
    Wait(0.6);
    EXPECT_FALSE(IsOpen(UiId::DetailsDialog));

    HealEverybody();
    SetStat(Hero(0), Stat::Shield, 0);
    const auto health = Hero(0).Health();
    do Choose(0);
    while (&Current() != &Hero(0));
    EXPECT_EQ(poison, fmt::format("Feels green, and loses {} Health at the start of each turn.",
                                  int(Round(health - Hero(0).Health()))));
}

TEST_F(DetailsDialogTest, ShowsAnEnemyWithoutTheHubsPools) {
    BeginAgainst("b", {"Fenna"});
    for (const auto* type : {"Active", "Passive", "Landing"})
        GetService<IGameObjectPoolService>().RemovePool<HeroScreenAbilityViewBase>(type);
    OpenDetails(Enemy(0));
    EXPECT_FALSE(Sees("LandingAbility"));
    Press(TapPoint("ActiveAbility"), 0.5, [&] { See("Nibble"); });
    Tap("EffectsTab");
    Wait(0.1);
    See("Nothing ails them. Nothing helps, either.");
    Tap("HealthText");
    Wait(0.6);
    EXPECT_TRUE(IsOpen(UiId::DetailsDialog));
    Press({30, 500}, 0.05); // beside the panel
    Wait(0.6);
    EXPECT_FALSE(IsOpen(UiId::DetailsDialog));
}

TEST_F(DetailsDialogTest, OpenedDuringAnEnemysBlowFollowsTheNextTurns) {
    BeginAgainst("cccc", {"Fenna"});
    const auto pixel = PixelOf(Hero(0));
    Tap("Ability0");
    WaitUntil("the first enemy acts", [&] { return Actions().size() > 1; });
    Press(pixel, 2.1);
    ASSERT_TRUE(IsOpen(UiId::DetailsDialog));
    ASSERT_LT(Actions().size(), 4u);
    const auto atOpening = TextOf("HealthText");
    WaitForChoice();
    EXPECT_NE(TextOf("HealthText"), atOpening);
    EXPECT_TRUE(TextOf("HealthText").starts_with(std::to_string(int(Hero(0).Health())) + " / "));
}

TEST_F(DetailsDialogTest, StaysOverARoomChangeAndClosesForTheVictory) {
    BeginAgainst("b/b", {"Fenna"});
    const auto pixel = PixelOf(Hero(0));
    Tap("Ability0");
    Press(pixel, 2.1);
    ASSERT_TRUE(IsOpen(UiId::DetailsDialog));
    WaitForChoice();
    ASSERT_EQ(Battle().Dungeon.CurrentWaveIndex, 1);
    Tap("EffectsTab"); // nothing covers it
    AutoCombat().InputMode.Set(PlayerInputMode::Auto);
    WaitFor(UiId::VictoryScreen);
    EXPECT_FALSE(IsOpen(UiId::DetailsDialog));
}

TEST_F(DetailsDialogTest, DISABLED_PicturesInThreeShapes) {
    BeginPoisonedAndShielded({"Hedda", "Fenna", "Bram", "Mogga"});
    const auto inThreeShapes = [&](const std::string& name, const char* held = nullptr) {
        for (const auto& [shape, width] : {std::pair("4x3", 960), {"21x9", 1680}, {"16x9", 1280}}) {
            SetScreenSize({width, 720});
            Wait(0.1);
            const auto save = [&] { Picture("classic-" + name + "-" + shape); };
            held ? Press(TapPoint(held), 0.5, save) : save();
        }
    };
    inThreeShapes("turn", "Ability3");
    OpenDetails(Hero(0));
    Tap("EffectsTab");
    inThreeShapes("effects", "Poison");
    Tap("AbilitiesTab");
    inThreeShapes("abilities", "ActiveAbility");
    Tap("Exit");
    Wait(0.6);
    OpenDetails(Enemy(0));
    Picture("classic-enemy");
    Tap("Exit");
    Wait(0.6);
    Tap("AutoToggle");
    Tap("AggressiveStyle");
    Wait(3.6);
    inThreeShapes("auto");
}

} // namespace Korvane::Client
