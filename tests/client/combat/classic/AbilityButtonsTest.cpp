#include "client/combat/hud/classic/AbilitiesPresenter.h"
#include "client/combat/hud/classic/AbilityButton.h"
#include "engine/render/Screen.h"
#include "tests/client/combat/classic/ClassicTest.h"

namespace Korvane::Client {

struct AbilityButtonsTest : ClassicTest {
    std::string Offered() {
        std::string offered;
        for (int index = 0; index < 4; ++index) offered += IsOffered(index) ? '+' : '-';
        return offered;
    }
    /// Fenna alone, with a cooldown on her second ability.
    void BeginWithCooldown() {
        create_directories(cooldownData.path / "abilities");
        ReplaceFile(cooldownData.path / "abilities/cards.json", R"json([{ "Name": "Handful of Gravel", "Cooldown": 3,
            "SubType": "Attack", "Text": "One stone.", "Steps": ["hit(SelectedEnemy, atk × 0.1)"] }])json");
        BeginWith({.extraData = {cooldownData.path}, .seed = 1});
        EnterClassic({"Fenna"});
        WaitForChoice();
    }
    TempFolder cooldownData;
};

TEST_F(AbilityButtonsTest, HeldButtonExplainsAndDoubleTapActsOnce) {
    BeginAgainst("HH", {"Fenna"});
    Press(TapPoint("Ability3"), 0.5, [&] {
        See("A Hundred Needles");
        EXPECT_FALSE(Sees("CooldownInfo"));
        const auto bubble = Find("Tooltip")->Find("Bubble");
        EXPECT_LT(bubble->ToWorld(vec3(bubble->rect().max(), 0)).x, Screen::Get().size().x);
    });
    EXPECT_FALSE(Sees("A Hundred Needles"));
    Wait(0.2);
    EXPECT_TRUE(Actions().empty());

    const auto first = TapPoint("Ability0");
    for (int tap = 0; tap < 2; ++tap) TapAt(first);
    Wait(0.3);
    EXPECT_EQ(Actions().size(), 1u);
    WaitForChoice();
    EXPECT_EQ(Actions().size(), 3u); // both enemies, and not her next turn
}

TEST_F(AbilityButtonsTest, SilenceTurnsOffTheMiddleButtons) {
    BeginAgainst("A", {"Fenna"});
    EXPECT_EQ(Offered(), "++++");
    Choose(0);
    EXPECT_EQ(Offered(), "+--+");
    EXPECT_FALSE(Sees("Cooldown"));
    const auto before = Actions().size();
    Tap("Ability1");
    GetService<ITinyMessengerService>().Publish(AbilityButtonClickedMessage(2));
    GetService<ITinyMessengerService>().Publish(AbilityButtonClickedMessage(4));
    Wait(0.3);
    EXPECT_EQ(Actions().size(), before);
    Tap("Ability3");
    Wait(0.3);
    EXPECT_EQ(Actions().size(), before + 1);
}

TEST_F(AbilityButtonsTest, CooldownCountsDownOnTheButton) {
    BeginWithCooldown();
    Choose(1);
    EXPECT_EQ(Offered(), "+-++");
    EXPECT_EQ(Find("Cooldown")->Get<Label>()->text, "2");
    Press(TapPoint("Ability1"), 0.5, [&] { See("3 Turn(s)"); });
    Choose(0);
    EXPECT_EQ(Find("Cooldown")->Get<Label>()->text, "1");
    Choose(0);
    EXPECT_EQ(Offered(), "++++");
    EXPECT_FALSE(Sees("Cooldown"));
}

TEST_F(AbilityButtonsTest, TutorialHidesAButtonAndWaitsForOneClick) {
    BeginAgainst("M", {"Fenna"});
    auto& button = *Find("Ability1")->Get<AbilityButton>();
    const auto pixel = TapPoint("Ability1");
    int clicks = 0;
    button.SetupWaitForClick([&] { ++clicks; });
    button.ShowGraphics(false);
    Choose(0); // the next turn must not bring it back
    HealEverybody();
    EXPECT_TRUE(button.object().GetAllInChildren<Image>().empty());
    Press(pixel, 0.05);
    EXPECT_EQ(clicks, 0);

    button.ShowGraphics(true);
    const auto before = Actions().size();
    Choose(1);
    EXPECT_GT(Actions().size(), before);
    Choose(1);
    EXPECT_EQ(clicks, 1);
}

TEST(AbilitiesPresenter, IconNamedForAnAbilityWinsOverItsPosition) {
    AbilityIcons icons;
    for (const auto* name : {"Other", "UI_CombatHUD_Icon_AbilityIcons1_v2", "Another"}) {
        const auto icon = std::make_shared<Sprite>();
        icon->name = name;
        icons.push_back(icon);
    }
    EXPECT_EQ(AbilitiesPresenter::ValidateIconIndex(icons, 0), 1u);
    EXPECT_EQ(AbilitiesPresenter::ValidateIconIndex(icons, 2), 2u);
}

TEST_F(AbilityButtonsTest, DISABLED_Pictures) {
    BeginWithCooldown();
    Choose(1);
    Press(TapPoint("Ability1"), 0.5, [&] { Picture("classic-cooldown"); });
}

} // namespace Korvane::Client
